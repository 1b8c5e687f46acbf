import { install } from "react-native-quick-crypto";

// The phones' engine has no `crypto` and no `Buffer`. The libraries for keys take what they find while they load, so
// the entry point imports this file before anything else.
install();
