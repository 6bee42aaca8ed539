import { clamp } from '#lib/numbers.ts';
import { farFrom, wrapAngle } from '../core.ts';
import { stash } from '../flesh/body.ts';
import { bleed } from '../flesh/combat-record.ts';
import { HEALERS, STRAWMEN } from '../land/places.ts';
import { lengthOf, of, route } from '../move/nav.ts';
import { SPECIES } from '../tables/beasts.ts';
import { MISSILES, weaponOf } from '../tables/weapons.ts';
import type { Beast, GameEvent, Person, Spot, State, Team } from '../types.ts';
import * as Econ from './econ.ts';
import { byArm } from './marksman.ts';
import type { Play } from './play.ts';
import type { Reply, Speech } from './talk.ts';

/** Who keeps breakfast for each side, and where the hares are. */
const cooks: Readonly<Record<Team, { key: string; to: string; at: Spot; hares: Spot; where: string }>> = {
  elf: { key: 'malina', to: 'к Малине', at: [437.5, 870.4], hares: [470, 930], where: 'за рябинами' },
  guard: {
    key: 'cook',
    to: 'к поварихе Маланье',
    at: [1196, 704],
    hares: [1106, 790],
    where: 'за воротами, под холмом',
  },
  villain: {
    key: 'fortcook',
    to: 'к кашевару Ложке',
    at: [226, 198.4],
    hares: [300, 300],
    where: 'за воротами, вниз по дороге',
  },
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

const turnTowards = ({ player: { mv, fight } }: State, [x, z]: Spot): number =>
  Math.abs(wrapAngle(Math.atan2(x - mv.pos[0], mv.pos[2] - z) - fight.aim.yaw));

/** A blow from above meets only what one looks at. */
const facesStraw = (S: State): boolean => turnTowards(S, nearestStraw(S)) < 0.25;

/** First to come close enough and to look there, then what to do with the mouse. */
function strawGoal(S: State): { text: string; at: Spot; near: number } {
  const isClose = reachesStraw(S);
  const isBehind = turnTowards(S, nearestStraw(S)) > 1.9;
  // Whoever winds up already is not told to turn.
  const isThere = isClose && (facesStraw(S) || S.player.fight.act !== null);
  const text =
    S.player.fight.mode !== 'melee'
      ? 'Чучело на пути. Своё оружие в руку: [1]'
      : isThere
        ? `Ударить чучело ${leftNames(S)}: левую кнопку зажать, повести мышью туда же, отпустить`
        : isClose
          ? 'Чучело сбоку: повернуться к нему лицом'
          : isBehind
            ? 'Чучело за спиной: повернуться и подойти вплотную'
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
  if (isLearnt) go(play, 4);
}

/**
 * The first morning: 0 late for breakfast, 1 the straw men on the way, 4 somebody who has the bowl, 2 back to the pot with
 * it, 3 a hare, 6 free. Records of a game in which the hare came first may stand at 5, with the hare in the bag.
 */
const step = ({ tale }: State): number => (tale.marks.intro === 5 ? 3 : (tale.marks.intro ?? 0));
const go = (play: Play, to: number): void => {
  play.S.tale.marks.intro = to;
  play.events.push({ kind: 'goal', intro: to });
};

// ── Who has the bowl ──

const THIEF = 'first';
/** He has been let go, and runs. */
const GONE = 'gone';
/** Whoever talks to straw for so many seconds is called for. */
const PATIENCE = 100;
/** He has had enough before he lies there. */
const ENOUGH = 30;
const WON = 1;
const LOST = 2;

export const isBowlThief = ({ role }: Person): boolean => role === THIEF || role === GONE;
const thiefOf = ({ people }: State): Person | undefined => people.find(({ role }) => role === THIEF);
const hasYielded = ({ tale }: State): boolean => tale.marks.bowl === WON;

/** He comes from the pot, or from where nobody looks. */
function arrive(play: Play): void {
  const { S, W } = play;
  const { pos } = S.player.mv;
  const [x, z] = cooks[S.player.team].at;
  const around = Array.from({ length: 12 }, (_, turn): Spot => {
    const angle = (turn * Math.PI) / 6;
    return [pos[0] + 11 * Math.sin(angle), pos[2] - 11 * Math.cos(angle)];
  });
  const places = [[x + 2, z + 2] as Spot, [x - 2, z - 2] as Spot, ...around].map((at) => play.freeNear(at));
  const isNear = (at: Spot) => {
    const { ok, pts } = route(of(W), at, [pos[0], pos[2]]);
    return ok && farFrom(pos, at) > 5 && lengthOf([at, ...pts]) < 40;
  };
  const isHidden = ([px, pz]: Spot) => !play.isSeen([px, W.terrain.heightAt(px, pz) + 1, pz]);
  const near = places.filter(isNear);
  const thief = play.newcomer('robber', near.find(isHidden) ?? near[0] ?? places[0]!);
  Object.assign(thief.fight, { weapon: 'club', shield: false, mode: 'melee', exp: 'recruit', life: 76, hostile: null });
  // Nobody else has a quarrel with him: it is not their bowl.
  Object.assign(thief, { name: 'Костыль', role: THIEF, team: 'merc', sack: [{ id: 'bread', n: 1 }] });
  S.player.fight.life = Math.max(S.player.fight.life, 90);
}

/** He walks up, says what he has to say, and lifts his club. */
function approach(play: Play, thief: Person): void {
  const { S } = play;
  const { player } = S;
  const far = farFrom(player.mv.pos, [thief.mv.pos[0], thief.mv.pos[2]]);
  if (thief.fight.hostile === 0) return;
  if (far > 4.5) {
    thief.act = { kind: 'stand', post: [player.mv.pos[0], player.mv.pos[2]], face: 0 };
    return;
  }
  if (!S.tale.marks.greeted) play.toast('«Миска твоя? Была. У кого руки длиннее, того и каша.»', 5);
  S.tale.marks.greeted = 1;
  thief.fight.hostile = 0;
  thief.brain = { tick: 0, path: null, strikeIn: S.time + 2.6 };
}

function yields(play: Play, thief: Person): void {
  const { S } = play;
  const { pos } = thief.mv;
  S.tale.marks.bowl = WON;
  Object.assign(thief.fight, { hostile: null, act: null, guard: null, weapon: null, stun: 0, bleed: bleed() });
  thief.fight.life = Math.max(thief.fight.life, 40);
  thief.act = { kind: 'stand', post: [pos[0], pos[2]], face: thief.mv.yaw };
  thief.brain = undefined;
  S.version++;
  play.toast('«Всё! Локти кончились. Миска вот, каша тёплая, я только понюхал.»', 5);
  play.events.push({ kind: 'goal', intro: 4 });
}

/** What the beaten one says, and what becomes of him. */
export function thiefSpeech(play: Play, thief: Person): Speech | null {
  const { S } = play;
  if (thief.role !== THIEF) return null;
  if (!hasYielded(S)) return { text: '«Руки заняты, рот тоже.»', replies: [] };
  const { bag } = S.player;
  const leave = () => {
    thief.role = GONE;
    thief.home = [...cooks[S.player.team].hares];
    Object.assign((thief.brain = { tick: 0, path: null }), { fleeUntil: S.time + 60, foePos: [...S.player.mv.pos] });
    if (step(S) === 4) go(play, 2);
  };
  return {
    text: '«Ухо горит, колено звенит. Я не вор, я голодный. Это рядом, но левее. Что теперь?»',
    replies: [
      {
        say: 'Каша пополам. И идёшь со мной.',
        act: () => {
          Object.assign(thief, { squad: 'player', role: 'merc', merc: { since: S.day } });
          Object.assign(thief.fight, { weapon: 'club', life: 70 });
          S.version++;
          if (step(S) === 4) go(play, 2);
          return {
            text: '«Пополам? (Смотрит на руки.) Сегодня за кашу. С завтрашнего утра шесть монет в ладонь. Дубина моя, спина твоя.»',
            replies: [{ say: 'Пошли.', act: () => ({ isOver: true }) }],
          };
        },
      },
      {
        say: 'Миску и кошелёк.',
        act: () => {
          stash(bag, 'silver', 8);
          leave();
          return {
            text: '«Восемь. Грел за щекой, не морщись.»',
            replies: [{ say: 'Беги.', act: () => ({ isOver: true }) }],
          };
        },
      },
      {
        say: 'Иди, пока ноги целы.',
        act: () => {
          stash(bag, 'bandage', 2);
          leave();
          return {
            text: '«Так просто? (Роется за пазухой.) На. Два бинта, чистые. Плечо у тебя капает, а я добро помню пяткой.»',
            replies: [{ say: 'Беги.', act: () => ({ isOver: true }) }],
          };
        },
      },
    ],
  };
}

/** What stands under the cross-hair while one looks at him. */
export const thiefLine = (S: State, { role, name }: Person): string | null =>
  role === THIEF ? `${name} · ${hasYielded(S) ? 'сдался  [E]\u00a0Поговорить' : 'ваша миска у него'}` : null;

function thiefGoal(S: State): { text: string; at?: Spot; near?: number } {
  const thief = thiefOf(S);
  const at: Spot | undefined = thief && [thief.mv.pos[0], thief.mv.pos[2]];
  if (hasYielded(S)) return { text: 'Костыль сдался. Решить, что с ним: [E]', ...(at && { at }) };
  if (thief?.fight.hostile !== 0) return { text: 'Костыль с дубиной, и ваша миска у него', ...(at && { at }) };
  return {
    text:
      S.player.fight.mode === 'melee'
        ? 'Отнять миску. Правую кнопку зажать и повести туда, откуда он замахнулся. Он выдохнет: бейте, как чучело'
        : 'Костыль с дубиной, а руки заняты. Своё оружие: [1]',
    ...(at && { at }),
  };
}

/** While somebody comes with a club, nothing else matters. */
export const isPressing = (S: State): boolean => step(S) === 4;

// ── The hare ──

const shoots = ({ team, bag }: State['player']): string =>
  team === 'elf' ? '[2] лук' : Econ.amount(bag, 'crossbow') ? '[2] арбалет' : '[4] топорик';

/** Above a hare's ears. */
const EARS = 0.75;

/** How far an arrow or a bolt falls on its way. */
function fall({ team }: State['player'], far: number): number {
  const { speed } = MISSILES[team === 'elf' ? 'arrow' : 'bolt']!;
  return 4.9 * (far / speed) ** 2;
}

/** One hare, and not another with every step, as long as it is not much farther off. */
function hareNear({ beasts, player, tale }: State): Beast | undefined {
  const far = ({ mv }: Beast) => farFrom(player.mv.pos, [mv.pos[0], mv.pos[2]]);
  const hares = beasts
    .filter(({ beast, fight }) => beast === 'hare' && !fight.down)
    .toSorted((a, b) => far(a) - far(b));
  const [nearest] = hares;
  const known = hares.find(({ id }) => id === tale.marks.hare);
  const one = known && nearest && far(known) < far(nearest) * 1.5 + 8 ? known : nearest;
  if (!one || far(one) > 110) return undefined;
  tale.marks.hare = one.id;
  return one;
}

/** What was shot already lies somewhere, and is to be found again. */
function hare(S: State): { text: string; at: Spot; near?: number; high?: number } {
  const { bag, team, mv } = S.player;
  if (Econ.amount(bag, 'game')) return toCook(S, 'Заяц есть: назад к котлу');
  const shot = S.carcasses.find(
    (one) =>
      !one.skinned &&
      !one.piece &&
      farFrom(mv.pos, one.at) < 90 &&
      SPECIES[one.beast]!.yield.some(([id]) => id === 'game'),
  );
  if (shot) return { text: 'Лежит. Подойти и освежевать: [E]', at: shot.at, near: 1.5, high: EARS };
  const found = hareNear(S);
  if (!found) return { text: `Зайца в котёл: они ${cooks[team].where}`, at: cooks[team].hares };
  const at: Spot = [found.mv.pos[0], found.mv.pos[2]];
  const far = farFrom(mv.pos, at);
  return {
    text:
      far > 45
        ? 'Зайца в котёл'
        : found.brain.state === 'flee'
          ? 'Заяц вас услышал. Присесть [C] и подождать, он сядет'
          : far > 24
            ? `Заяц в траве. [C] присесть, ${shoots(S.player)}, подойти шагов на двадцать`
            : `Заяц близко. ${shoots(S.player)}, левую кнопку зажать, держать ${byArm(fall(S.player, far))} выше ушей, отпустить`,
    at,
    near: 0,
    high: EARS,
  };
}

export function introGoal({ S }: Play): { text: string; at?: Spot; near?: number; high?: number } | null {
  switch (step(S)) {
    case 0:
      return toCook(S, 'Завтрак стынет: к котлу');
    case 1:
      return strawGoal(S);
    case 2:
      return toCook(S, hasYielded(S) ? 'Миска у вас: к котлу' : 'К котлу, пока скребут');
    case 3:
      return hare(S);
    case 4:
      return thiefGoal(S);
    default:
      return null;
  }
}

/** What begins by where one stands, whether anything has happened or not. */
export function introWatch(play: Play): void {
  const { S } = play;
  // Whoever was let go is gone as soon as nobody looks.
  const gone = S.people.find(({ role }) => role === GONE);
  if (gone && farFrom(S.player.mv.pos, [gone.mv.pos[0], gone.mv.pos[2]]) > (play.isSeen(gone.mv.pos) ? 45 : 9)) {
    S.people = S.people.filter((p) => p !== gone);
    S.version++;
  }
  const now = step(S);
  if (now > 4) return;
  const { player } = S;
  if (now === 0 && farFrom(player.mv.pos, nearestStraw(S)) < STRAW) go(play, 1);
  if (now === 1 && S.time > PATIENCE) go(play, 4);
  if (now === 4) quarrel(play);
}

function quarrel(play: Play): void {
  const { S } = play;
  const { player } = S;
  const thief = thiefOf(S);
  if (player.fight.down && !player.fight.stable) lost(play);
  else if (hasYielded(S)) {
    // Whoever has nothing to say to him goes to eat.
    if (!thief || farFrom(player.mv.pos, [thief.mv.pos[0], thief.mv.pos[2]]) > 12) go(play, 2);
  } else if (!thief) arrive(play);
  else if (!thief.fight.down && thief.fight.life < ENOUGH) yields(play, thief);
  else approach(play, thief);
}

export function introStep(play: Play, event: GameEvent): void {
  const { S } = play;
  const now = step(S);
  const isStraw = event.kind === 'hit' && event.who === 0 && event.material === 'straw';
  if (now === 1 && (isStraw || event.kind === 'missed')) strawStruck(play, event);
  // He may also fall at once.
  if (now !== 4 || event.kind !== 'down' || event.role !== THIEF) return;
  S.tale.marks.bowl = WON;
  go(play, 2);
}

/** Whoever loses his first fight is found, and keeps the bruise. */
function lost(play: Play): void {
  const { S } = play;
  const { fight, team, bag } = S.player;
  Object.assign(fight, { down: 'ko', ko: 20, stable: true });
  const paid = hasYielded(S) ? 0 : Math.min(5, Econ.amount(bag, 'silver'));
  Econ.drop(bag, 'silver', paid);
  S.people = S.people.filter(({ role }) => role !== THIEF);
  S.version++;
  S.tale.marks.bowl ??= LOST;
  go(play, 2);
  const healer = HEALERS[team]!;
  play.events.push({ kind: 'rescued', by: 'те, кто смотрел, за ноги', healer, isFirst: true, paid, hours: 1 });
}

// ── At the pot ──

/** What the cook says before there is a bowl, and how the hare is asked for. */
const words: Readonly<Record<Team, { late: string; hare: string }>> = {
  elf: {
    late: '«Щека в складках. Живот слышу отсюда. Кашу твою держала двумя руками, а Костыль взял третьей. Вон он, с дубиной. Миска моя, каша твоя. Десять монет, если принесёшь целой.»',
    hare: 'На ужин пусто. Неси зайца: уши торчат за рябинами, к югу. Двенадцать монет и вторая миска.»',
  },
  guard: {
    late: '«Ремень на последней дырке, а завтрак был на первой. Твою миску унёс Костыль, на ходу жевал. Вон, с дубиной. Миска казённая! Десять монет за неё, каша в придачу.»',
    hare: 'На ужин в котле ложка. Принеси зайца, они за воротами, у тракта, под холмом. Двенадцать монет, и ты опять гвардия.»',
  },
  villain: {
    late: '«Скребок видишь? Им и завтракали. Твоя миска у Костыля, рука у него длиннее. Была. Вон, с дубиной. Отними: десять монет, и не дели, тут не принято.»',
    hare: 'Теперь зайца. За воротами, вниз по дороге. Топором не догонишь: арбалет сними с гвоздя, взведён. Двенадцать монет, ногу мне.»',
  },
};

export function introWords(play: Play): string | null {
  const { S } = play;
  const now = step(S);
  if (now > 4) return null;
  if (now === 3)
    return Econ.amount(S.player.bag, 'game')
      ? null
      : '«Ладони пустые. Заяц сам не придёт, у него лапы в другую сторону.»';
  if (now === 2 && S.tale.marks.bowl === WON) return '«Несёшь! Двумя руками, как ребёнка. Давай сюда.»';
  if (now === 2 && S.tale.marks.bowl === LOST)
    return '«Лоб шишкой, живот впалый. Миску он бросил, каша ему горяча. Садись.»';
  // Whoever walks past the straw men is hungry all the same.
  if (now !== 4) go(play, 4);
  return words[S.player.team].late;
}

/** The hare is the next wish, and an axe drops before it is where a hare sits. */
function askForHare(play: Play): void {
  const { bag, fight, team, mv } = play.S.player;
  stash(bag, 'silver', play.S.tale.marks.bowl === WON ? 10 : 5);
  fight.life = 100;
  mv.stamina = 100;
  if (team === 'villain') {
    stash(bag, 'crossbow', 1);
    stash(bag, 'bolt', 8);
    fight.loaded = true;
  }
  go(play, 3);
}

export function introReply(play: Play): Reply[] {
  const { S } = play;
  const { team, bag, fight, mv } = S.player;
  const isWon = S.tale.marks.bowl === WON;
  if (step(S) === 2 && S.tale.marks.bowl)
    return [
      {
        say: isWon ? 'Вот миска.' : 'Он сильнее.',
        act: () => {
          askForHare(play);
          const paid = isWon
            ? '«Целая! Рот открой, жуй, каша тёплая. Десять монет в ладонь.'
            : '«Сегодня. Рот открой, жуй. Пять монет, за синяк.';
          return { text: `${paid} ${words[team].hare}` };
        },
      },
    ];
  if (step(S) !== 3 || !Econ.amount(bag, 'game')) return [];
  return [
    {
      say: 'Вот заяц.',
      act: () => {
        Econ.drop(bag, 'game', 1);
        stash(bag, 'stew', 1);
        stash(bag, 'silver', 12);
        fight.life = 100;
        mv.stamina = 100;
        go(play, 6);
        return {
          text: `«Тяжёленький. Задние ноги в котёл, уши тебе на память. Двенадцать монет, и миска с собой.\n${
            team === 'villain'
              ? 'Хочешь дела, иди в зал, к столу. На столе карта, на карте всё чужое. Пока.»'
              : 'Хочешь дела, иди в Мостовицу, в «Колесо». Там всем что-нибудь надо, и все начинают с поясницы.»'
          }`,
        };
      },
    },
  ];
}
