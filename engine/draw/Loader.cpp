/*
 * Makes textures away from the thread that draws. put() queues an order and wakes the worker,
 * which takes orders in turn, builds each texture in its own context and publishes the id in the
 * order, where a waiting caller sees it.
 */
#include "engine/draw/Loader.h"

#include "engine/draw/gpu.h"

#include <GLES2/gl2.h>
#include <algorithm>

namespace {

// A texture gets its memory row by row as it is first written: that is to happen here.
void touch(int width, int height) {
    constexpr int rows = 64;
    const std::string clear(std::size_t(width) * rows * 4, '\0');
    // Goes by strips of 64 rows, the last one shorter if need be: 150 rows make 64, 64 and 22.
    for (int y = 0; y < height; y += rows)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, y, width, std::min(rows, height - y), GL_RGBA, GL_UNSIGNED_BYTE,
                        clear.data());
}

} // namespace

Loader::Loader(Enter enter) : enter_(std::move(enter)), thread_([this](const std::stop_token& end) { work(end); }) {}

std::shared_ptr<const Loader::Order> Loader::put(int width, int height, ahead::Bytes pixels) {
    const auto order = std::make_shared<Order>(width, height, std::move(pixels));
    const std::lock_guard lock(mutex_);
    waiting_.push_back(order);
    news_.notify_one();
    return order;
}

void Loader::work(const std::stop_token& end) {
    // Held until the loop ends, because the GL calls in it need the context current.
    const std::shared_ptr<void> context = enter_();
    std::unique_lock lock(mutex_);
    while (news_.wait(lock, end, [this] { return !waiting_.empty(); }) && !end.stop_requested()) {
        const std::shared_ptr<Order> order = waiting_.front();
        waiting_.pop_front();
        // Unlocked, so that put() needn't wait for the upload.
        lock.unlock();
        std::string pixels = order->pixels();
        const bool isFilled = !pixels.empty();
        const unsigned texture = gpu::makeTexture(order->width, order->height, std::move(pixels));
        if (!isFilled) touch(order->width, order->height);
        glFinish(); // others may use it from now on
        order->texture = texture;
        order->texture.notify_all();
        lock.lock();
    }
}
