// First of all: on phones the key libraries take the random source that they find when they load.
import "./src/platform/randomSource";
import "./src/app/backgroundPush";
import { registerRootComponent } from "expo";
import { App } from "./src/app/App";

registerRootComponent(App);
