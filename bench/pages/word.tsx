import { registerRootComponent } from "expo";
import { Text } from "react-native";

// The smallest app that this toolkit can make: what any app costs before it does anything.
registerRootComponent(() => <Text>Wallet</Text>);
