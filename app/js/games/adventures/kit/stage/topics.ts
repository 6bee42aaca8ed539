import type { Conversation, DialogOption } from '../records.ts';

/**
 * Conversations with more to talk about than the bar has room for: of the topics that fit the story and have not been
 * asked yet, the first few stand before the farewell.
 */
export const withTopics = (
  talks: Readonly<Record<string, Conversation>>,
  topics: Readonly<Record<string, readonly DialogOption[]>>,
  offered = 2,
): Readonly<Record<string, Conversation>> =>
  Object.fromEntries(
    Object.entries(talks).map(([talk, conversation]): [string, Conversation] => {
      const { options } = conversation;
      const more = topics[talk];
      if (!more) return [talk, conversation];
      return [
        talk,
        {
          ...conversation,
          options(game, dialog) {
            const usual = typeof options === 'function' ? options(game, dialog) : options;
            const open = more.filter(({ id, when }) => !game.used[`${talk}.${id}`] && (!when || when(game, dialog)));
            return [
              ...usual.filter(({ id }) => id !== 'bye'),
              ...open.slice(0, offered),
              ...usual.filter(({ id }) => id === 'bye'),
            ];
          },
        },
      ];
    }),
  );

/** Conversations whose answers show a face, by the conversation's id, unless they have a sign of their own. */
export const withFaces = (
  talks: Readonly<Record<string, Conversation>>,
  faces: Readonly<Record<string, string>>,
): Readonly<Record<string, Conversation>> =>
  Object.fromEntries(
    Object.entries(talks).map(([talk, conversation]): [string, Conversation] => {
      const { options } = conversation;
      const icon = faces[talk];
      if (!icon) return [talk, conversation];
      const faced = (all: readonly DialogOption[]) => all.map((option) => ({ icon, ...option }));
      return [
        talk,
        {
          ...conversation,
          options: typeof options === 'function' ? (game, dialog) => faced(options(game, dialog)) : faced(options),
        },
      ];
    }),
  );
