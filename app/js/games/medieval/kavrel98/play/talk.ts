/*
 * Works out what a person says to the player and which answers are offered. `speak` picks the
 * words, then gathers replies from the helpers for parcels, errands, shops, homes and lessons,
 * each of which gives an empty list when it has nothing to offer. A reply does nothing until its
 * `act` is called; that is when silver, goods, errands and marks change. What was said and done is
 * kept in `S.tale`, so the next talk with the same person can differ.
 */
import { rng } from '../core.ts';
import { stash } from '../flesh/body.ts';
import { idOf } from '../flesh/souls.ts';
import { bleeding } from '../flesh/wounds.ts';
import { BUILDINGS } from '../land/places.ts';
import { town } from '../land/town.ts';
import { release } from '../minds/ai.ts';
import { ERRANDS, type Errand } from '../tables/errands.ts';
import { nameOfItem } from '../tables/items.ts';
import { SHOPS } from '../tables/shops.ts';
import { SPOTS } from '../tables/spots.ts';
import { BARKS, TALKS } from '../tables/talks.ts';
import type { Person, State, Team } from '../types.ts';
import { buyInfo, dismiss } from './acts.ts';
import * as Econ from './econ.ts';
import { folkOf } from './folk.ts';
import { cookOf, introReply, introWords, thiefSpeech } from './intro.ts';
import { later } from './later.ts';
import type { Play } from './play.ts';

/** What one can answer; a deed that needs a screen is told by its name. */
export interface Reply {
  say: string;
  /** The key that acts also chooses it. */
  isNext?: true;
  /** Answers with what is said next, or with a screen that opens. */
  act(play: Play): { text?: string; replies?: Reply[]; opens?: 'shop' | 'fit'; what?: string; isOver?: boolean };
}
export interface Speech {
  text: string;
  replies: Reply[];
}

const bye: Reply = { say: 'Пойду.', act: () => ({ isOver: true }) };
/** Whoever says only what he thinks just now is left with the key with which he was spoken to. */
const next: Reply = { say: 'Дальше (E)', isNext: true, act: () => ({ isOver: true }) };

/**
 * Gives the live record, not a copy: writing to the result changes the saved tale. Keys carry a
 * prefix, `met:` for talks and `spot:` for places heard of.
 */
export const marks = (S: State) => S.tale.marks;

/**
 * Goods to bring are counted in the bag at the moment of asking, so an errand that was ready stops
 * being ready if they are spent. Visits and parcels need a count of 1, the other kinds need
 * `want.n`.
 */
function isDone(S: State, { want }: Errand, id: string): boolean {
  const open = S.tale.errands[id];
  if (open?.state !== 'open') return false;
  if (want.kind === 'bring') return Econ.amount(S.player.bag, want.id) >= want.n;
  if (want.kind === 'visit' || want.kind === 'carry') return open.n >= 1;
  return open.n >= want.n;
}

/**
 * Which of the three standings an errand raises. It goes by the player's side, not the giver's.
 */
const standing: Readonly<Record<Team, 'respect' | 'service' | 'loyalty'>> = {
  elf: 'respect',
  guard: 'service',
  villain: 'loyalty',
};

/**
 * Closes an errand and pays for it. It expects an entry already opened by `begin`, and
 * `errandReplies` offers it after `isDone` has agreed. The state turns to done before the reward
 * is given, and a done errand is not offered again.
 */
function finish(play: Play, id: string): string {
  const { S } = play;
  const errand = ERRANDS[id]!;
  const { want } = errand;
  const { bag } = S.player;
  if (want.kind === 'bring') Econ.drop(bag, want.id, want.n);
  S.tale.errands[id]!.state = 'done';
  if (errand.silver) stash(bag, 'silver', errand.silver);
  for (const [item, n] of errand.gives ?? []) stash(bag, item, n);
  const giver = S.people.find(({ role }) => role === errand.giver);
  const side = giver?.team ?? 'town';
  // The player's own side gives the full good. Elsewhere it is halved and rounded, so 5 gives 3.
  // An errand with no giver among the people counts as the town's.
  if (side === S.player.team) S.standing[standing[S.player.team]] += errand.good ?? 0;
  else {
    S.standing[standing[S.player.team]] += Math.round((errand.good ?? 0) / 2);
    // Good done for the town also wears down the fault held by the law, but not below zero.
    if (S.law && side === 'town') S.law.fault = Math.max(0, S.law.fault - (errand.good ?? 0));
    // Errands can mend a bad name in the town, not build a good one: with a good of 3, -5 becomes
    // -2, and -2 stops at 0.
    if (side === 'town') S.relations.town = Math.min(0, (S.relations.town ?? 0) + (errand.good ?? 0));
  }
  if (id === 'hook' && giver) {
    // Leaves `lFore` out of a new `cut` object, so the wound is gone from the kit before the hook
    // takes its place.
    const { lFore: _stump, ...cut } = giver.kit.cut;
    giver.kit.cut = cut;
    giver.kit.pros = { ...giver.kit.pros, lFore: 'hook' };
  }
  S.version++;
  play.events.push({ kind: 'goal', errand: id });
  return errand.done;
}

/**
 * The count starts at 0 and is raised as the errand goes on. A parcel to be carried goes into the
 * bag here, because `parcels` takes it out again on delivery.
 */
function begin({ S }: Play, id: string): string {
  const { want } = ERRANDS[id]!;
  S.tale.errands[id] = { state: 'open', n: 0 };
  if (want.kind === 'carry') stash(S.player.bag, want.id, 1);
  return '«Ногам дорогу, рукам дело. Жду.»';
}

/** Whoever waits for something that another has sent. */
function parcels(play: Play, p: Person): Reply[] {
  const { S } = play;
  return Object.entries(ERRANDS).flatMap(([id, { want, title }]) => {
    // A count above 0 means the parcel is already handed over. The errand stays open until its
    // giver is told, so the state alone would offer the parcel twice.
    if (
      want.kind !== 'carry' ||
      want.to !== p.role ||
      S.tale.errands[id]?.state !== 'open' ||
      S.tale.errands[id]!.n > 0
    )
      return [];
    return [
      {
        say: `Отдать: ${nameOfItem(want.id).toLowerCase()}.`,
        act: () => {
          // If the parcel is no longer in the bag the count stays at 0, and the reply comes back
          // at the next talk.
          if (!Econ.drop(S.player.bag, want.id, 1)) return { text: '«Пустая ладонь. Принесёшь, положишь.»' };
          S.tale.errands[id]!.n = 1;
          play.events.push({ kind: 'goal', errand: id });
          const answers: Readonly<Record<string, string>> = {
            letter: '(Отшельник читает, водя пальцем. Доходит до конца. Возвращается в начало. Кивает один раз.)',
            hand: '«…Моя. Мизинец кривой, в лодке прищемил. (Берёт правую в левую и пожимает.) Зосиме скажи: пусть копает неглубоко, я заходить буду.»',
            cleaver: '«Дай. Фунт с третью. (Взвешивает на ладони.) Сойдёт.»',
          };
          return { text: answers[id] ?? `«${title}? Ладно, положи.»` };
        },
      },
    ];
  });
}

function errandReplies(play: Play, p: Person): Reply[] {
  const { S } = play;
  return Object.entries(ERRANDS).flatMap(([id, errand]): Reply[] => {
    if (errand.giver !== p.role) return [];
    const state = S.tale.errands[id]?.state;
    if (state === 'done') return [];
    // An open errand that is not ready adds no reply; the giver does not offer it anew.
    if (state === 'open')
      return isDone(S, errand, id)
        ? [{ say: `${errand.title}: сделано.`, act: () => ({ text: finish(play, id) }) }]
        : [];
    // Errands can be chained: this one stays hidden until the one named in `after` is done.
    if (errand.after && S.tale.errands[errand.after]?.state !== 'done') return [];
    return [
      {
        say: 'Дело есть?',
        // Asking commits to nothing. The errand is opened by the yes in the second set of replies,
        // and a refusal leaves no trace, so it can be asked for again.
        act: () => ({
          text: errand.ask,
          replies: [
            { say: errand.yes, act: () => ({ text: begin(play, id) }) },
            { say: 'Не сегодня.', act: () => ({ text: '«Спина подождёт. Она терпеливая.»' }) },
          ],
        }),
      },
    ];
  });
}

const treatments: Readonly<Record<Econ.Treatment, string>> = {
  stop: '«Прижми. Держи. Всё, сухо.»',
  stump: '«Смотри в окно. Не туда. Туда. Готово, кожа сошлась.»',
  wounds: '«Рубаху жалко, тебя нет. Зашил. До завтра не смейся.»',
};

/**
 * Replies that hang on the shop a person keeps. Somebody without a shop gets an empty list, since
 * every test below looks at `shop`.
 */
function keeperReplies(play: Play, p: Person): Reply[] {
  const { S, W } = play;
  const folk = folkOf(p);
  const shop = folk?.shop;
  const list: Reply[] = [];
  if (shop && SHOPS[shop]) list.push({ say: 'Показывай товар.', act: () => ({ opens: 'shop', what: shop }) });
  // One shop fits anybody; another keeper does so if he is the master named for the player's side.
  if (shop && (shop === 'sharnir' || Econ.SIDE_PROS[S.player.team]?.master === p.name))
    list.push({
      say: 'Примерить.',
      act: () =>
        Econ.stumps(S.player).length
          ? { opens: 'fit', what: shop }
          : { text: '«Всё своё? Покажи. Пальцы, пятки, глаза… Жаль. То есть рад.»' },
    });
  // Treatments that come with a `why` are left out. Those shown can still be refused when chosen,
  // and then the refusal is what is said.
  if (shop === 'healer' || shop === 'leib' || shop === 'zelya' || shop === 'frol')
    for (const option of Econ.doctor(S, S.player, { team: p.team }))
      if (!option.why)
        list.push({
          say: `${option.name}, ${option.price} сер.`,
          act: () => {
            const done = Econ.treat(S, S.player, option.id, play.context, { team: p.team });
            return { text: done.ok ? treatments[option.id] : done.why };
          },
        });
  if (shop !== 'inn') return list;
  const rentedUntil = Econ.state(S).rent?.until ?? 0;
  // Rent is compared in days with the hour as a fraction. On day 3 at 18:00 it is 3.75, so a bed
  // rented until 4 is not offered again before day 4 begins.
  if (rentedUntil <= S.day + S.hour / 24)
    list.push({
      say: `Постель на ночь, ${Econ.ROOM} сер.`,
      act: () => {
        const done = Econ.rent(S, S.player.bag, town(W.terrain).beds);
        return {
          text: done.ok ? '«Крайняя слева, под окном. Сапоги внизу, оружие под головой, голову не стучи.»' : done.why,
        };
      },
    });
  list.push({ say: 'Что слышно в округе?', act: () => ({ text: rumour(play) }) });
  list.push({ say: 'Что слышно за деньги? 25 сер.', act: () => ({ text: buyInfo(play) }) });
  list.push({ say: `Нужны руки с мечом, ${Econ.hirePrice(S)} сер.`, act: () => ({ text: hireOne(play) }) });
  return list;
}

/** Somebody's tale of a place, which is then on the map. */
export function rumour({ S }: Play): string {
  const heard = marks(S);
  const unknown = SPOTS.filter(({ id }) => !heard[`spot:${id}`]);
  // When every place has been heard of, the old tales are told again instead of leaving an empty
  // list to choose from.
  const list = unknown.length ? unknown : SPOTS;
  // The seed comes from the day and the number of marks: day 2 with 5 marks gives 62 + 35 = 97. A
  // newly heard place adds a mark, so asking again the same day uses another seed.
  const spot = list[Math.floor(rng(S.day * 31 + Object.keys(heard).length * 7)() * list.length)]!;
  heard[`spot:${spot.id}`] = 1;
  return `${spot.name}. За дальним столом рассказывают:\n«${spot.tale}»`;
}

function hireOne(play: Play): string {
  const { S, W } = play;
  // The hire is settled before anybody appears, so a refusal adds no one to the world.
  const done = Econ.hire(S, S.player.bag);
  if (!done.ok) return done.why;
  const merc = play.newcomer('merc', town(W.terrain).doors.koleso!.inside);
  // `squad` is what `payDay` looks for when it decides whether the player still has a squad;
  // `merc` is what makes `speak` offer the dismissal.
  Object.assign(merc, { squad: 'player', merc: { since: S.day }, team: 'merc', role: 'merc' });
  // Skill follows the id, not chance: an odd one is a veteran, an even one a soldier.
  merc.fight.exp = merc.id % 2 ? 'veteran' : 'soldier';
  return `Из угла встаёт ${merc.name}, разминает кисть. «Шесть в день. Утром в ладонь. Нет в ладони, нет и меня.»`;
}

function homes(play: Play): Reply[] {
  const { S } = play;
  // Buildings without a price are not for sale, and those already owned drop off the list.
  return BUILDINGS.filter(({ id, price }) => price && !Econ.state(S).homes.includes(id)).map(({ id, name, price }) => ({
    say: `Купить: ${name.toLowerCase()}, ${price} сер.`,
    act: () => {
      const done = Econ.buyHome(S, S.player.bag, id);
      return { text: done.ok ? '«Порог твой. Споткнёшься, свой будет.»' : done.why };
    },
  }));
}

function lessons(play: Play, p: Person): Reply[] {
  return [
    {
      say: 'Учи бить.',
      act: () => ({
        text: '«Зажми удар. Поведи кистью вправо, отпусти: пойдёт справа. Влево, слева. Вверх, сверху. Не поведёшь, будет укол. Рука сама знает восемь сторон, голова мешает. Чучело вон, руки у него растут.»',
      }),
    },
    {
      say: 'Учи держать.',
      act: () => ({
        text: '«Зажми защиту, поведи туда, откуда замах. Чужое право против твоего лева, смотри на железо, не на глаза. Успеешь в последний миг, он сам отшатнётся. Щит ловит всё, но плечо платит.»',
      }),
    },
    {
      say: 'Давай на кулак боли.',
      act: () => {
        const life = p.fight.life;
        // Life is raised to at least 60 and never lowered: 45 becomes 60, 80 stays 80. This
        // happens before the duel is announced.
        Object.assign(p.fight, { life: Math.max(life, 60), exp: 'veteran' });
        play.events.push({ kind: 'duel', foe: idOf(p) });
        return { text: '', isOver: true };
      },
    },
  ];
}

/** What somebody says now, and what can be answered. */
export function speak(play: Play, p: Person): Speech {
  // The order of the checks matters. A bound person and a caught thief answer before anything
  // else, and neither counts as a meeting.
  const { S } = play;
  if (p.state)
    return {
      text: '«Руки синие. Верёвка хорошая, а я так себе. Чего ждём?»',
      replies: [{ say: 'Развязать. Иди домой.', act: () => (release(p, S), { isOver: true }) }, next],
    };
  const beaten = thiefSpeech(play, p);
  if (beaten) return { ...beaten, replies: [...beaten.replies, next] };
  const folk = folkOf(p);
  const key = `met:${p.role}`;
  if (!folk) {
    const list = BARKS[p.team ?? p.kit.side] ?? BARKS.town!;
    const text = later.says?.(play, p) ?? list[(p.id + S.day) % list.length]!;
    const replies = p.merc
      ? [{ say: 'Ступай, расчёт.', act: () => (dismiss(p), delete p.merc, { text: '«Ладонь. Сошлось. Бывай.»' }) }]
      : [];
    return { text, replies: [...replies, ...(later.replies?.(play, p) ?? []), next] };
  }
  const met = marks(S)[key] ?? 0;
  // Counted on every call that gets this far, so calling `speak` again merely to redraw would move
  // the talk on. The count belongs to the role, not to the person.
  marks(S)[key] = met + 1;
  const talk = TALKS[folk.key]!;
  const isCook = cookOf(S.player.team) === folk.key;
  // A cook's introduction goes first. Otherwise the first meeting has its own words and later ones
  // go round the list: with 3 lines, meetings 2, 3 and 4 take them in order and the fifth starts
  // over.
  const text = (isCook && introWords(play)) || (met === 0 ? talk.first : talk.after[(met - 1) % talk.after.length]!);
  const replies = [
    ...(isCook ? introReply(play) : []),
    ...parcels(play, p),
    ...errandReplies(play, p),
    ...keeperReplies(play, p),
    ...(folk.key === 'savvaty' ? homes(play) : []),
    ...(folk.key === 'trainer' ? lessons(play, p) : []),
    ...(later.replies?.(play, p) ?? []),
  ];
  // Bleeding puts a warning before the words but takes no reply away, so errands and trade still
  // work. The healer's own shop skips it.
  if (bleeding(S.player.fight) && folk.shop !== 'healer')
    return {
      text: `«Капаешь. ${folk.side === 'villain' ? 'Фрол у стены.' : 'К лекарю, живо.'}»\n${text}`,
      replies: [...replies, bye],
    };
  return { text, replies: [...replies, bye] };
}
