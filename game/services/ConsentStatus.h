#pragma once

namespace services {

// What the player answered to personal advertisements.
enum class ConsentAcceptStatus { Accepted, Rejected, NotSet };

// How far the question is that the law of the player's country asks for.
enum class TypeConsentStatus { Error, Unknown, NotRequired, Required, Obtained };

}
