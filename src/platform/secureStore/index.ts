/*
 * Backs the credential store with the system's secure storage. Each call passes the same options,
 * because an entry is looked up under its keychainService too.
 */
import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from "expo-secure-store";
import { credentialStore } from "./credentials";

const options = { keychainService: "tazmi", keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY };

export const secureStore = credentialStore({
  read: (name) => getItemAsync(name, options),
  write: (name, text) => setItemAsync(name, text, options),
  erase: (name) => deleteItemAsync(name, options),
});
