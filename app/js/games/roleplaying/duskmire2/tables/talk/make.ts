/** Lines by key: `hello`, a quest and its value, or `chat` and a number. */
export type Speech = Readonly<Record<string, string>>;

export const speech = (lines: Speech, chats: readonly string[]): Speech => ({
  ...lines,
  ...Object.fromEntries(chats.map((text, at) => [`chat${at}`, text])),
});
