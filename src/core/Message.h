#pragma once

#include "engine/base/record.h"

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Every exchange with the servers is a message: a request with its fields, and inside it the answer with the fields
// that the client reads. Messages stand in one header for each feature, each with the store that keeps its last answer
// and is called like the message, with Data behind it:
//
//   struct UseMail {
//       std::uint32_t uiMailID{};
//       int eOptType{};
//       FIELDS(uiMailID, eOptType)
//       MESSAGE(UseMail, 0x224E, 0x624E) // the codes of the request and of its answer
//
//       struct Answer {
//           int result{};
//           std::optional<int> eStatus{}; // what an answer may leave out is optional
//           FIELDS(result, eStatus)
//       };
//   };
//   inline Reply<UseMail> UseMailData;
//
// lr.req(UseMail{.uiMailID = id, .eOptType = 2}) sends it, and UseMailData->eStatus reads the last answer. An answer
// that changes the player's record has a handler, which runs before any screen hears of it:
//
//   HANDLER(UseMail) { // `answer` is the UseMail::Answer that came
//       player().m_uiGold += ...
//   }
//
// Refusals change nothing and don't come to it. HANDLER_OF_ALL(Beat) hears them too.
//
// `type`, `uiCID` and `acSession` are not fields of a message: lr adds them.

enum class Road { none, login, game };          // the link that carries the request; none: the client never sends it
enum class Overlay { usual, exempt };           // exempt ones hold up the player only when a page sends them
enum class Refusal { screen, handler, nobody }; // who tells the player the text of a result other than 0

struct MessageInfo {
    std::string_view name;
    int request;
    int answer;
    Road road = Road::game;
    Overlay overlay = Overlay::usual;
    Refusal refusal = Refusal::screen;
};

// All messages there are: each is listed with its store.
namespace catalogue {

inline constexpr int never = -1; // the request code of a message that the client doesn't send

struct Entry {
    explicit Entry(const MessageInfo& message);
};
const std::vector<MessageInfo>& all();
const MessageInfo& byName(std::string_view name); // throws when there is none
const MessageInfo* byAnswer(int code);
const MessageInfo* byRequest(int code);

} // namespace catalogue

// What differs from the usual follows the codes: MESSAGE(Beat, 0x2001, 0x6001, .overlay = Overlay::exempt)
#define MESSAGE(Name, request_, answer_, ...)                                                                          \
    static const MessageInfo& info() {                                                                                 \
        static constexpr MessageInfo own{                                                                              \
            .name = #Name, .request = request_, .answer = answer_ __VA_OPT__(, ) __VA_ARGS__};                         \
        return own;                                                                                                    \
    }

// The text of a message as both sides send it: its code, the sender's stamp if there is one, and its fields (JSON).
std::string messageText(int code, const std::string& fields, const std::string& stamp = {});

// What happens to an answer when it comes, by its code: its store keeps it, then its handler runs.
namespace answers {

using Call = std::function<void(const Json&)>;
void onStore(const MessageInfo& message, Call keep, std::function<void()> forget);
void onHandle(const MessageInfo& message, std::function<void()> handle);

bool receive(int code, const Json& answer); // false: nobody knows this message
void reset();                               // forgets all answers

} // namespace answers

// The last answer of a message, until the next one takes its place. How it is read stands in replies.h, which is
// compiled once for the messages of src/model/messages/ and not wherever one is used.
template <class Message> class Reply {
public:
    using Answer = typename Message::Answer;

    Reply();
    ~Reply();

    explicit operator bool() const { return answer_.has_value(); }
    const Answer* operator->() const { return &**this; }
    Answer* operator->() { return &**this; }
    const Answer& operator*() const { return answer_ ? *answer_ : missing(); }
    Answer& operator*() { return answer_ ? *answer_ : missing(); }
    void operator=(Answer answer) { answer_ = std::move(answer); }
    void clear() { answer_.reset(); }

    static inline Reply* current = nullptr; // the one store of this message

private:
    [[noreturn]] static Answer& missing() {
        throw std::logic_error("no answer yet: " + std::string(Message::info().name));
    }
    std::optional<Answer> answer_;
};

template <class Answer> bool isAccepted(const Answer& answer) {
    if constexpr (requires { answer.result; })
        return answer.result == 0;
    else
        return true; // a push that can't be refused
}

#define HANDLER(Name) HANDLER_WHEN(Name, isAccepted(answer))
#define HANDLER_OF_ALL(Name) HANDLER_WHEN(Name, true)
#define HANDLER_WHEN(Name, condition)                                                                                  \
    static void handle##Name(Name::Answer& answer);                                                                    \
    static const bool registered##Name = [] {                                                                          \
        answers::onHandle(Name::info(), [] {                                                                           \
            Name::Answer& answer = **Reply<Name>::current;                                                             \
            if (condition) handle##Name(answer);                                                                       \
        });                                                                                                            \
        return true;                                                                                                   \
    }();                                                                                                               \
    static void handle##Name([[maybe_unused]] Name::Answer& answer)
