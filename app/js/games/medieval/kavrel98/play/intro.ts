import { clamp } from '#lib/numbers.ts';
import { farFrom, wrapAngle } from '../core.ts';
import { stash } from '../flesh/body.ts';
import { HEALERS, STRAWMEN } from '../land/places.ts';
import { SPECIES } from '../tables/beasts.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { GameEvent, Spot, State, Team } from '../types.ts';
import * as Econ from './econ.ts';
import type { Play } from './play.ts';
import type { Reply } from './talk.ts';

/** Who keeps breakfast for each side, and where the hares are. */
const cooks: Readonly<Record<Team, { key: string; to: string; at: Spot; hares: Spot }>> = {
  elf: { key: 'malina', to: 'к Малине', at: [437.5, 870.4], hares: [470, 930] },
  guard: { key: 'cook', to: 'к поварихе Маланье', at: [1196, 704], hares: [1106, 790] },
  villain: { key: 'fortcook', to: 'к кашевару Ложке', at: [226, 198.4], hares: [300, 300] },
};
export const cookOf = (team: Team): string => cooks[team].key;

/** From so far off the straw men are what one is about. */
const STRAW = 11;
const TALK = 3;

/** To the pot, and whom one speaks to there. */
function toCook({ people, player }: State, why: string): { text: string; at: Spot } {
  const { key, to, at } = cooks[player.team];
  const cook = people.find(({ role }) => role === key);
  const now: Spot = cook ? [cook.mv.pos[0], cook.mv.pos[2]] : at;
  return {
    text: farFrom(player.mv.pos, now) < TALK ? 'Посмотреть в лицо и поговорить: [E]' : `${why}, ${to}`,
    at: now,
  };
}

const nearestStraw = ({ player }: State): Spot =>
  STRAWMEN.map(({ at }) => at).toSorted((a, b) => farFrom(player.mv.pos, a) - farFrom(player.mv.pos, b))[0]!;

const sideNames = ['справа', 'слева', 'сверху'];
/** From which of them each of the eight ways to strike may count: aslant from above is both. */
const sidesOfBlow: readonly (readonly number[])[] = [[0], [2, 0], [2], [2, 1], [1], [1], [], [0]];
const sidesLeft = ({ tale }: State): number[] =>
  [0, 1, 2].filter((side) => !((tale.marks.strawSides ?? 0) & (1 << side)));
const leftNames = (S: State): string =>
  sidesLeft(S)
    .map((side) => sideNames[side])
    .join(', ');
/** Whether the blade reaches the straw man from here. */
const reachesStraw = (S: State): boolean =>
  farFrom(S.player.mv.pos, nearestStraw(S)) < clamp(weaponOf(S.player.fight.weapon).reach - 0.15, 0.8, 1.5);

/** A blow from above meets only what one looks at. */
function facesStraw(S: State): boolean {
  const { mv, fight } = S.player;
  const [x, z] = nearestStraw(S);
  return Math.abs(wrapAngle(Math.atan2(x - mv.pos[0], mv.pos[2] - z) - fight.aim.yaw)) < 0.25;
}

/** First to come close enough and to look there, then what to do with the mouse. */
function strawGoal(S: State): { text: string; at: Spot; near: number } {
  const isClose = reachesStraw(S);
  // Whoever winds up already is not told to turn.
  const isThere = isClose && (facesStraw(S) || S.player.fight.act !== null);
  const text =
    S.player.fight.mode !== 'melee'
      ? 'Чучело на пути. Своё оружие в руку: [1]'
      : isThere
        ? `Ударить чучело ${leftNames(S)}: левую кнопку зажать, повести мышью туда же, отпустить`
        : isClose
          ? 'Чучело сбоку: повернуться к нему лицом'
          : farFrom(S.player.mv.pos, nearestStraw(S)) < 3
            ? 'Чучело ещё не достать: подойти вплотную'
            : 'Чучело на пути: подойти вплотную';
  return { text, at: nearestStraw(S), near: isThere ? 3 : 0 };
}

/** What a blow at the straw man was worth, or why it was worth nothing. */
function strawStruck(play: Play, event: GameEvent): void {
  const { S } = play;
  const { act, lastDir } = S.player.fight;
  if (event.kind === 'missed') {
    if (farFrom(S.player.mv.pos, nearestStraw(S)) > 4) return;
    play.toast(reachesStraw(S) ? 'Мимо. Смотреть чучелу в грудь' : 'Мимо: не достать. Ещё шаг к чучелу');
    return;
  }
  const side = act?.isThrust ? undefined : sidesOfBlow[act?.dir ?? lastDir]!.find((one) => sidesLeft(S).includes(one));
  if (side === undefined) {
    play.toast(`${act?.isThrust ? 'Это укол: мышь не повели' : 'Так уже было'}. Осталось: ${leftNames(S)}`);
    return;
  }
  S.tale.marks.strawSides = (S.tale.marks.strawSides ?? 0) | (1 << side);
  const isLearnt = !sidesLeft(S).length;
  play.toast(`Есть удар ${sideNames[side]}. ${isLearnt ? 'Чучелу хватит, вам тоже' : `Осталось: ${leftNames(S)}`}`);
  if (isLearnt) go(play, 2);
}

/**
 * The first morning: 0 late for breakfast, 1 the straw men on the way, 2 the cook, 3 a hare, 4 somebody with a club,
 * 5 back to the pot, 6 free.
 */
const step = (S: State): number => S.tale.marks.intro ?? 0;
const go = (play: Play, to: number): void => {
  play.S.tale.marks.intro = to;
  play.events.push({ kind: 'goal', intro: to });
};

/** While somebody comes with a club, nothing else matters. */
export const isPressing = (S: State): boolean => step(S) === 4;

const shoots = ({ team, bag }: State['player']): string =>
  team === 'elf' ? '[2] лук' : Econ.amount(bag, 'crossbow') ? '[2] арбалет' : '[4] топорик';
/** What was shot already lies somewhere, and is to be found again. */
function hare(S: State): { text: string; at: Spot } {
  const { bag, team, mv } = S.player;
  const { hares } = cooks[team];
  if (Econ.amount(bag, 'game')) return toCook(S, 'Заяц есть: назад к котлу');
  const shot = S.carcasses.find(
    (one) =>
      !one.skinned &&
      !one.piece &&
      farFrom(mv.pos, one.at) < 90 &&
      SPECIES[one.beast]!.yield.some(([id]) => id === 'game'),
  );
  if (shot) return { text: 'Лежит. Подойти и освежевать: [E]', at: shot.at };
  const isNear = farFrom(mv.pos, hares) < 60;
  return {
    text: isNear
      ? `Зайцы в траве. [C] присесть, ${shoots(S.player)}, подойти шагов на двадцать, держать чуть выше ушей`
      : 'Зайца в котёл: они пасутся не здесь',
    at: hares,
  };
}

export function introGoal({ S }: Play): { text: string; at?: Spot; near?: number } | null {
  switch (step(S)) {
    case 0:
      return toCook(S, 'Завтрак стынет: к котлу');
    case 1:
      return strawGoal(S);
    case 2:
      return toCook(S, 'К котлу, пока скребут');
    case 3:
      return hare(S);
    case 4:
      return {
        text:
          S.player.fight.mode === 'melee'
            ? 'Человек с дубиной. Правую кнопку зажать и повести туда, откуда он замахнулся. Он выдохнет: бейте'
            : 'Человек с дубиной, а руки заняты. Своё оружие: [1]',
      };
    case 5:
      return toCook(S, 'Назад к котлу');
    default:
      return null;
  }
}

/** What begins by where one stands, whether anything has happened or not. */
export function introWatch(play: Play): void {
  const { S } = play;
  const now = step(S);
  if (now > 5) return;
  const { player } = S;
  if (now === 0 && farFrom(player.mv.pos, nearestStraw(S)) < STRAW) go(play, 1);
  // Whoever walks past the straw men eats all the same.
  if (now === 1 && farFrom(player.mv.pos, cooks[player.team].at) < 4) go(play, 2);
  if (now !== 4) return;
  const robber = S.people.find(({ role }) => role === 'first');
  if (!robber) go(play, 5);
  else if (player.fight.down && !player.fight.stable) lost(play, robber.id);
}

export function introStep(play: Play, event: GameEvent): void {
  const { S } = play;
  const now = step(S);
  if (now > 5) return;
  const { player } = S;
  const isStraw = event.kind === 'hit' && event.who === 0 && event.material === 'straw';
  if (now === 1 && (isStraw || event.kind === 'missed')) strawStruck(play, event);
  // A badger gives fat, and no breakfast.
  if (now === 3 && event.kind === 'skinned' && Econ.amount(player.bag, 'game') > 0) {
    go(play, 4);
    const { yaw, pos } = player.mv;
    const robber = play.newcomer('robber', play.freeNear([pos[0] + Math.sin(yaw) * 15, pos[2] - Math.cos(yaw) * 15]));
    Object.assign(robber.fight, { weapon: 'club', shield: false, exp: 'recruit', life: 62, hostile: 0 });
    Object.assign(robber, { name: 'Костыль', role: 'first' });
    player.fight.life = Math.max(player.fight.life, 90);
    play.toast('«Уши отдай. И остальное вокруг ушей.»', 5);
  }
}

/** Whoever loses his first fight is found, and keeps the bruise. */
function lost(play: Play, robber: number): void {
  const { S } = play;
  const { fight, team, bag } = S.player;
  Object.assign(fight, { down: 'ko', ko: 20, stable: true });
  const paid = Math.min(5, Econ.amount(bag, 'silver'));
  Econ.drop(bag, 'silver', paid);
  S.people = S.people.filter(({ id }) => id !== robber);
  S.version++;
  go(play, 5);
  const healer = HEALERS[team]!;
  play.events.push({ kind: 'rescued', by: 'пастух, за ноги', healer, isFirst: true, paid });
}

export function introWords(play: Play): string | null {
  const now = step(play.S);
  const team = play.S.player.team;
  if (now <= 2) {
    go(play, 3);
    // An axe drops before it is where a hare sits.
    if (team === 'villain') {
      const { bag, fight } = play.S.player;
      stash(bag, 'crossbow', 1);
      stash(bag, 'bolt', 8);
      fight.loaded = true;
    }
    const words: Readonly<Record<Team, string>> = {
      elf: '«Щека в складках. Живот слышу отсюда. Каша кончилась на сорок третьем, ты сорок четвёртый. Зайца неси, сварю на одного. Уши торчат за рябинами, к югу.»',
      guard:
        '«Ремень на последней дырке, а завтрак был на первой. Пусто! Ложкой могу, по лбу. Зайца принеси, они у тракта, под холмом. Два фунта мяса, и ты опять гвардия.»',
      villain:
        '«Скребок видишь? Им и завтракали. Руки длинные, ноги есть: зайца. За воротами, вниз по дороге. Топором зайца не догонишь: арбалет сними с гвоздя, взведён. Принесёшь, сварю. Съешь сам, не дели, тут не принято.»',
    };
    return words[team];
  }
  if (now >= 3 && now <= 5 && !Econ.amount(play.S.player.bag, 'game'))
    return '«Ладони пустые. Заяц сам не придёт, у него лапы в другую сторону.»';
  return null;
}

export function introReply(play: Play): Reply[] {
  const { S } = play;
  if (step(S) < 3 || step(S) > 5 || !Econ.amount(S.player.bag, 'game')) return [];
  return [
    {
      say: 'Вот заяц.',
      act: () => {
        Econ.drop(S.player.bag, 'game', 1);
        stash(S.player.bag, 'stew', 1);
        stash(S.player.bag, 'silver', 10);
        S.player.fight.life = 100;
        S.player.mv.stamina = 100;
        go(play, 6);
        return {
          text: `«Тяжёленький. Садись, рот открой, закрой, жуй. Десять монет за скорость. Синяк на ключице свежий, откуда? Ладно, потом расскажешь, с полным ртом врут хуже.\n${
            S.player.team === 'villain'
              ? 'Хочешь дела, иди в зал, к столу. На столе карта, на карте всё чужое. Пока.»'
              : 'Хочешь дела, иди в Мостовицу, в «Колесо». Там всем что-нибудь надо, и все начинают с поясницы.»'
          }`,
        };
      },
    },
  ];
}
