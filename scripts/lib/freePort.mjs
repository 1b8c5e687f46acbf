import { createServer } from "node:net";

/** A port of this machine that nobody listens on. Fails if somebody listens on the one that is named. */
export const freePort = (wanted = 0) =>
  new Promise((done, fail) => {
    const server = createServer()
      .once("error", fail)
      .listen(wanted, "127.0.0.1", () => {
        const { port } = server.address();
        server.close(() => done(port));
      });
  });
