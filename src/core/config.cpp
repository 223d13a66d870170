/*
 * Fills the global settings in layers: the defaults, then the settings file, then what the device
 * reports. Further files can be laid over the result with overlay().
 */
#include "core/config.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/native/bridge.h"

#include <algorithm>

Config config;

void Config::load() {
    // Back to the defaults first, so nothing from an earlier load or overlay survives where the
    // file is silent.
    static_cast<Settings&>(*this) = {};
    overlay("res/settings.json");
    const SystemUtil& device = *bridge().system;
    targetPlatform = device.getTargetPlatform();
    config_acDeviceModel = device.getDeviceName();
    config_acResolution = device.getResolution();
    config_acISP = device.getISPID();
    config_eNetworkType = device.getNetWokType();
    config_eVersion = device.getVersion();
    config_uuId = device.getUUID();
    mac = config_uuId;
    const std::string kind = targetPlatform == 1 ? "torv_hunfu/ios" : targetPlatform == 4 ? "torv_hunfu/android" : "pc";
    // Runs after the file and the platform are read, as it needs both. Only the first "{device}"
    // in each address is replaced, 8 being its length: on platform 4, "a/{device}/b" becomes
    // "a/torv_hunfu/android/b".
    for (std::string* address : {&updatepack, &updateversion}) // each kind of device has packages of its own
        if (const std::size_t place = address->find("{device}"); place != std::string::npos)
            address->replace(place, 8, kind);
}

void Config::overlay(std::string_view file) {
    // A text that doesn't parse is logged and leaves the settings as they were.
    const JsonText text(files::read(file).value_or(""), JsonText::Comments::allowed);
    if (text.valid())
        read(text.root(), static_cast<Settings&>(*this));
    else
        logs::warning("settings " + std::string(file) + ": " + text.error());
}

std::string Config::versionStr() const { return gameName + "_" + VERSION_CONFIG + "_" + PLATFORM + "_" + PLATFORMVER; }

bool Config::isChannel(std::initializer_list<std::string_view> channels) const {
    return std::ranges::find(channels, PLATFORM) != channels.end();
}

std::filesystem::path Config::updatepath() const { return files::writablePath() / "update"; }
