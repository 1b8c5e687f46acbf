import type { Service } from "../server";
import { Topics } from "../topics";

const topics = new Topics<string>((socket, record) => socket.send(record));

/** The server between a wallet and the dapps that still speak WalletConnect 1. It cannot read what it passes on. */
export const bridge: Service = async (request, _path, socket) => {
  if (!socket) return new Response("Speak to me over a web socket", { status: 426 });
  const { topic, type, payload } = await request.json();
  if (type === "sub") topics.subscribe(topic, socket, socket);
  if (type === "pub") topics.publish(topic, JSON.stringify({ topic, type, payload, silent: true }), socket);
  return new Response();
};
