import type { Handler, Hot, Room } from '../records.ts';

/** By room, by hotspot or actor, by item: what is said when somebody tries it. */
export type Answers = Readonly<Record<string, Readonly<Record<string, Readonly<Record<string, Handler>>>>>>;

/** Rooms that know more answers. What a room says itself goes before. */
export function answering(rooms: Readonly<Record<string, Room>>, answers: Answers): Readonly<Record<string, Room>> {
  const wiser = <T extends Hot>(thing: T, more: Readonly<Record<string, Handler>> | undefined): T =>
    more ? { ...thing, items: { ...more, ...thing.items } } : thing;
  return Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => {
      const more = answers[id] ?? {};
      const actors = Object.entries(room.actors ?? {}).map(([who, hot]) => [who, wiser(hot, more[who])]);
      return [
        id,
        { ...room, hot: room.hot.map((hot) => wiser(hot, more[hot.id])), actors: Object.fromEntries(actors) },
      ];
    }),
  );
}
