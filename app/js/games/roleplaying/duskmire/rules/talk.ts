/*
 * Decides what the townspeople say and gives, and keeps the hero's errands moving. Each person has
 * news tied to moments of the game; talk picks the piece due, notes it in game.heard so that it is
 * not repeated, and may begin an errand. A quest's number runs from 0, not begun, through 1, under
 * way, to 2, done. giveQuestItem makes the last step by trading the found thing for a unique item,
 * and questLog shows whatever has passed 0.
 */
import { type Moment, PEOPLE, type Person, QUESTS } from '../tables/people.ts';
import type { Game } from './game.ts';
import { baseOf, itemName, makeUnique, newItem } from './items.ts';
import { dropItem, giveItem, invRemove } from './pack.ts';
import type { Item, QuestId } from './types.ts';

function hasCome(game: Game, moment: Moment): boolean {
  if (moment === 'start') return true;
  if (moment === 'fallen') return game.falls > 0;
  // Other moments read as a name and a number: "depth:5" holds once the hero has been on floor 5
  // or deeper, and a quest's name with 2 holds once it is done.
  const [what, state] = moment.split(':') as [QuestId | 'depth', string];
  return what === 'depth' ? game.maxDepth >= Number(state) : game.quests[what] >= Number(state);
}

type News = Person['news'][number];

/** What somebody has not said yet. Errands come first, then the latest event. */
function newsOf(game: Game, { id, news }: Person): News | undefined {
  // News is fresh if it is unheard and its moment has come. An errand already at 2 is dropped, so
  // nobody asks for a thing after receiving it.
  const fresh = news.filter(({ moment, begins }) => {
    if (game.heard.includes(`${id} ${moment}`) || !hasCome(game, moment)) return false;
    return !begins || game.quests[begins] < 2;
  });
  // The last entry counts as the latest event, so a person's news must be listed in the order it
  // can happen.
  return fresh.find(({ begins }) => begins) ?? fresh.at(-1);
}

const awaited: Partial<Record<string, 'magicrock' | 'anvil'>> = { vessaly: 'magicrock', brandoc: 'anvil' };

/** Whether somebody has an errand for the hero, or waits for what he carries. */
export const hasNews = (game: Game, id: string): boolean => {
  const news = newsOf(game, PEOPLE[id]!);
  // Plain news does not count here; it has to open an errand that still stands at 0.
  const isBeginning = news?.begins !== undefined && game.quests[news.begins] === 0;
  return isBeginning || (awaited[id] !== undefined && hasQuestItem(game, awaited[id]));
};

/** What this person says now. An errand begins with the words that tell of it. */
export function talk(game: Game, id: string): string {
  const person = PEOPLE[id]!;
  const news = newsOf(game, person);
  if (!news) {
    const count = (game.talks[id] = (game.talks[id] ?? -1) + 1);
    return person.chatter[count % person.chatter.length]!;
  }
  const { moment, text, begins } = news;
  game.heard.push(`${id} ${moment}`);
  // An errand already under way is not set back or announced twice, though its words are still
  // told.
  if (begins && game.quests[begins] === 0) {
    game.quests[begins] = 1;
    game.emit('quest', { id: begins });
  }
  if (id === 'boris') hand(game, 'fork');
  return text;
}

/** Into the hero's hands, or before his feet. */
function hand(game: Game, unique: string): Item {
  const item = { ...makeUnique(game, unique), identified: true };
  if (!giveItem(game, item)) dropItem(game.level, item, game.hero.tx, game.hero.ty);
  game.sfx('pickup');
  return item;
}

const carried = ({ hero }: Game, base: string): Item | undefined =>
  [...hero.inv.map(({ item }) => item), hero.cursor].find((item) => item?.base === base) ?? undefined;

export const hasQuestItem = (game: Game, id: 'magicrock' | 'anvil'): boolean => carried(game, id) !== undefined;

/** Hands a found thing over; answers the reward. */
export function giveQuestItem(game: Game, id: 'magicrock' | 'anvil'): Item | undefined {
  // The item is taken away before the reward is handed over, so the room it leaves is there for
  // the reward. It may lie in the pack or be held on the cursor.
  const item = carried(game, id);
  if (!item) return undefined;
  if (game.hero.cursor === item) game.hero.cursor = null;
  else invRemove(game, item);
  game.quests[id] = 2;
  game.emit('quest', { id });
  return hand(game, id === 'magicrock' ? 'ringpurr' : 'founder');
}

export const thanksFor = (id: 'magicrock' | 'anvil', reward: Item): string =>
  id === 'magicrock'
    ? `Дай… Дай сюда. Тёплый. Узнал! Слышишь, узнал меня! Вот перстень, «${itemName(reward)}», носи его с гордостью. А теперь отвернись, я не хочу, чтобы видели.`
    : `На колени пред нею, и я на колени… Одну ночь бил я по ней и одну песню слышал. Вот он, «${itemName(reward)}», первый поющий клинок рода моего за триста лет. Да разит он демонов без пощады!`;

/** Free, by oath. Whoever comes back with nothing gets something for the way. */
export function healAtSaldric(game: Game): void {
  const { hero } = game;
  Object.assign(hero, { life: hero.stats.maxLife, mana: hero.stats.maxMana });
  game.sfx('heal');
  const carried = [...hero.belt, ...hero.inv.map(({ item }) => item)];
  // The gift is for a hero with less than 150 gold and no potion in belt or pack; one potion of
  // any kind is enough to miss it.
  if (hero.gold >= 150 || carried.some((item) => item && baseOf(item).cls === 'potion')) return;
  for (let count = 0; count < 3; count++)
    giveItem(game, newItem(game, game.maxDepth > 6 ? 'potion_fullheal' : 'potion_heal'));
  game.message('Салдрик молча вложил в суму твою три зелья и закрыл твою ладонь своею.');
}

export interface QuestEntry {
  id: QuestId;
  name: string;
  text: string;
  state: number;
}

export function questLog({ quests }: Game): QuestEntry[] {
  // State 2 shows the second text of a quest and any other state above 0 the first.
  return (Object.keys(QUESTS) as QuestId[])
    .filter((id) => quests[id] > 0)
    .map((id) => ({ id, name: QUESTS[id].name, text: QUESTS[id].texts[quests[id] === 2 ? 1 : 0], state: quests[id] }));
}
