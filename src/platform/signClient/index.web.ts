// A browser brings along what the sign client asks for.
export {};
