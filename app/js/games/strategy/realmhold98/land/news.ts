/*
 * Turns game events into short coloured messages, worded for the player who hears them. Two tables
 * hold the wording, one for a player's own deeds and one for what he learns of the others.
 * ownNews() and foreignNews() decide whether a seat hears an event at all, and tell() then looks
 * up the handler by the event's kind. A kind without a handler, or a handler that returns null,
 * stays silent.
 */
import * as Holdings from '../rules/holdings.ts';
import { obj, resourceName } from '../rules/realm.ts';
import type { GameEvent, GameState } from '../rules/types.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { PLAYER_NAMES } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { INK } from '../view/surface.ts';

/**
 * The order matters: the map view spreads this pair into the arguments of ui.note().
 */
export type News = readonly [text: string, colour: string];
/**
 * Each handler receives its own kind of event with the fields of that kind. All entries are
 * optional, so a new event kind compiles without a message.
 */
type Told = { [Kind in GameEvent['t']]?: (event: Extract<GameEvent, { t: Kind }>, state: GameState) => News | null };

const nameOf = (state: GameState, hero: number) => state.heroes[hero]?.name ?? '';
/**
 * The name follows the player's colour, not his place in the list; the id serves only when the
 * player is not found.
 */
const colourName = (state: GameState, player: number) =>
  PLAYER_NAMES[state.players[player]?.color ?? player] ?? 'Неведомый';
const spellNames = (spells: readonly string[]) => spells.map((id) => SPELLS[id]!.name).join(', ');

/** What the player hears of his own deeds. */
const own: Told = {
  note: ({ text, color = INK.text }) => [text, color],
  // Experience wins over a resource in the same event. A gain of zero or less says nothing.
  gain: ({ res, n = 0, xp }) => {
    if (xp) return [`Опыт: +${xp}`, INK.magic];
    return res && n > 0 ? [`${resourceName(res)}: +${n}`, INK.good] : null;
  },
  artifact: ({ art }) => [`Найдено: ${ARTIFACTS[art]!.name}`, INK.gold],
  bagfull: () => ['Сумка полна', INK.bad],
  learned: ({ spells }) => [`Выучено: ${spellNames(spells)}`, INK.magic],
  scroll: ({ spell }) => [`Свиток: ${SPELLS[spell]!.name}`, INK.magic],
  shrine: ({ spell }) => [`Алтарь научил: ${SPELLS[spell]!.name}`, INK.magic],
  joined: ({ unit, count }) => [`К вам идут: ${UNITS[unit]!.many}, ${count}`, INK.good],
  freed: ({ hero }, state) => [`${nameOf(state, hero)} на свободе и на службе`, INK.good],
  hired: ({ hero }, state) => [`Нанят герой: ${nameOf(state, hero)}`, INK.good],
  risen: ({ hero }, state) => [`${nameOf(state, hero)} возвращается из Алтаря`, INK.good],
  withdrew: ({ hero, kind }, state) => [
    `${nameOf(state, hero)} ${kind === 'flee' ? 'ушёл с поля' : 'откупился'} и ждёт в таверне`,
    INK.news,
  ],
  // An empty haul is not worth a line, and the same goes for stars without units.
  looted: ({ count }) => (count > 0 ? [`Трофеи: ${count}`, INK.gold] : null),
  lost: ({ hero }, state) => [`Ваш герой пал: ${nameOf(state, hero)}`, INK.bad],
  stars: ({ units }) =>
    units.length > 0 ? [`Ветераны: ${units.map((id) => UNITS[id]!.many).join(', ')}`, INK.gold] : null,
  // The field is renamed to id because obj is also the function called on the next line, which the
  // field would hide.
  taken: ({ obj: id }, state) => {
    const place = obj(state, id);
    return place ? [`Теперь это ваше: ${Holdings.isTown(place) ? place.name : placeName(place.t)}`, INK.good] : null;
  },
  townTaken: ({ town }, state) => [`${Holdings.byId(state, town)?.name ?? 'Город'} ваш!`, INK.gold],
  // With 2 of 3 read the player sees the count and hears of the smaller frame; at 3 of 3 the
  // second text points to the cross.
  menhir: ({ count, of }) => [
    count < of
      ? `Менгиров прочитано: ${count} из ${of}. Рамка на карте сжалась`
      : 'Менгиры сказали всё: крест на карте',
    INK.magic,
  ],
  heartFound: () => ['Сердце Восьмой луны! Несите его в город', INK.gold],
  heartHome: ({ town }, state) => [`Сердце дома: ${Holdings.byId(state, town)?.name ?? ''}`, INK.gold],
  built: ({ town, id }, state) => {
    const home = Holdings.byId(state, town);
    return home ? [`Построено: ${Holdings.def(home, id)?.name ?? id}`, INK.good] : null;
  },
  barrow: ({ count }) => [`В кургане ждут: +${count}`, INK.magic],
  caravanCame: ({ town }, state) => [`Обоз пришёл: ${Holdings.byId(state, town)?.name ?? ''}`, INK.good],
  caravanTaken: () => ['Обоз ваш, и золото при нём', INK.gold],
  // fell and placeName are declared further down. That works because handlers run only after the
  // whole module has loaded.
  heartFell: () => fell,
  dealDone: () => ['Контракт исполнен', INK.gold],
  dealLost: ({ late }) => [late ? 'Контракт просрочен' : 'Контракт пропал: цели больше нет', INK.bad],
};

const fell: News = ['Сердце Восьмой луны снова в земле. Менгиры знают, где', INK.magic];

/** What he hears of the others. */
const others: Told = {
  // Speaks of "your hero", so it is true only for the owner; foreignNews() keeps it from everybody
  // else.
  lost: ({ hero }, state) => [`Ваш герой пал: ${nameOf(state, hero)}`, '#ff9080'],
  caravanTaken: () => ['Обоз разграблен', '#ffb080'],
  townTaken: ({ town, player }, state) => [
    `${Holdings.byId(state, town)?.name ?? 'Город'}: город взял ${colourName(state, player)} игрок`,
    '#ffb080',
  ],
  // The colour name is lowered because it stands in the middle of the sentence here, unlike in the
  // message about a player who is out.
  heartFound: ({ hero }, state) => [
    `Сердце Восьмой луны несёт ${colourName(state, state.heroes[hero]!.owner).toLowerCase()} игрок`,
    '#ffb080',
  ],
  heartHome: ({ town, hero }, state) => [
    `Сердце Восьмой луны: ${colourName(state, state.heroes[hero]!.owner).toLowerCase()} игрок принёс его в город ${Holdings.byId(state, town)?.name ?? ''}`,
    '#ffb080',
  ],
  heartFell: () => fell,
  out: ({ player }, state) => [`${colourName(state, player)} игрок выбыл`, '#ffb080'],
};

const placeName = (t: string) => OBJ[t]?.name ?? t;

/**
 * The compiler cannot tie the looked-up handler to this very event, hence the cast. It holds
 * because the key is the event's own t.
 */
const tell = (told: Told, event: GameEvent, state: GameState): News | null =>
  (told[event.t] as ((one: GameEvent, state: GameState) => News | null) | undefined)?.(event, state) ?? null;

/** Whose hero, town or purse an event is about; −1 for everybody's. */
export function playerOf(event: GameEvent, state: GameState): number {
  // The first field that fits decides: player, then the hero's owner, then owner. For townTaken
  // the player field is passed over and the later checks answer. A hero who cannot be found gives
  // −1.
  if ('player' in event && event.t !== 'townTaken') return event.player;
  if ('hero' in event && event.hero !== undefined) return state.heroes[event.hero]?.owner ?? -1;
  if ('owner' in event) return event.owner;
  return -1;
}

export const ownNews = (event: GameEvent, state: GameState, pid: number): News | null => {
  const whose = playerOf(event, state);
  // The table of own deeds has no entry for a player leaving the game, so everyone hears it in the
  // words used for others.
  if (event.t === 'out') return tell(others, event, state);
  // An event that belongs to nobody is told to every seat; one that belongs to another player is
  // dropped.
  return whose === pid || whose < 0 ? tell(own, event, state) : null;
};
/** One message for each event of other players' turns that this seat hears of. */
export function foreignNews(event: GameEvent, state: GameState, pid: number): News | null {
  if (event.t === 'lost' && state.heroes[event.hero]?.owner !== pid) return null;
  // The robber is not told that a caravan was plundered, since it was his own deed.
  if (event.t === 'caravanTaken' && state.heroes[event.hero]?.owner === pid) return null;
  return tell(others, event, state);
}
