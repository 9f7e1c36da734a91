#pragma once

namespace services {

// The player's answer about personal advertisements.
enum class ConsentAcceptStatus { Accepted, Rejected, NotSet };

// The state of the consent that the law of the player's country may require.
enum class TypeConsentStatus { Error, Unknown, NotRequired, Required, Obtained };

}
