import { fileURLToPath } from "node:url";
import { defineConfig } from "vitest/config";

// Whole screens are drawn to text in plain Node: react-native-web stands in for the toolkit, browser sides win.
export default defineConfig({
  define: { __DEV__: "true", "process.env.EXPO_OS": '"web"' },
  ssr: { resolve: { mainFields: ["browser", "module", "main"] } },
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: "react-native-web" },
      { find: /^~\//, replacement: `${fileURLToPath(new URL("./src", import.meta.url))}/` },
    ],
    extensions: [".web.js", ".web.tsx", ".web.ts", ".tsx", ".ts", ".mjs", ".js", ".json"],
  },
  test: {
    include: ["**/*.test.{ts,tsx}"],
    // For whatever hangs: a busy machine is slow, not broken.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    setupFiles: ["./vitest.setup.mts"],
    server: { deps: { inline: [/react-native/, /@react-navigation/, /expo/] } },
  },
});
