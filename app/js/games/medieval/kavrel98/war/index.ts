/*
 * Hooks the war modules into the shared `later` object, through which the play code reaches them,
 * and picks the goal line shown to the player. The goal comes from the player's own side first and
 * from the general deeds when that side has nothing to say. Installation must run before anything
 * reads those hooks, and repeating it changes nothing.
 */
import { later } from '../play/later.ts';
import { ORDERS, TARGETS } from '../tables/army.ts';
import type { State } from '../types.ts';
import * as Caravans from './caravans.ts';
import { deedNow, nextHour } from './deeds.ts';
import { placeTrap } from './fires.ts';
import * as Guard from './guard.ts';
import { offer, ROAD_REACH } from './offers.ts';
import { BELLS, FELL_TIME, KINDS, sawnSpots } from './roads.ts';
import * as Robbing from './robbing.ts';
import { duty, run, skip } from './step.ts';
import * as Store from './store.ts';
import { replies, says } from './talks.ts';
import * as Trees from './trees.ts';
import * as Villain from './villain.ts';
import * as War from './world.ts';

/** The first cart: the way to it, the tree, the fight, and the way home. */
function firstCart(S: State): { text: string; at?: [number, number] } | null {
  const intro = S.village?.intro;
  // Steps 0 to 4 index the five lines below; from step 5 on the null lets `goal` fall through to
  // `deedNow`.
  if (!intro || intro.step > 4) return null;
  const spot = sawnSpots().find(({ id }) => id === intro.spot);
  const at = spot && ([...spot.at] as [number, number]);
  const lines = [
    'Меченое дерево у лесной дороги: там ждут',
    'Бубенцы близко. Свалить дерево с охряной меткой: [E]',
    'Телега стоит. Охрана зелёная: двое, дубины. Или подождать темноты',
    'Взять с телеги, сколько спина держит',
    'Донести в кладовую Корней',
  ];
  const c = Caravans.byId(S, intro.caravan);
  // Nobody is sent to the cart while he should lie in wait for it.
  if (intro.step === 1 && c && Trees.treeOf(S, intro.spot).state !== 'stand')
    return { text: 'Дерево лежит. Присесть в траву: [C]. Бубенцы идут сами' };
  // During steps 2 and 3 the marker follows the cart itself; if the caravan can't be found, it
  // falls back to the marked tree.
  const cart = intro.step === 2 || intro.step === 3 ? c && Caravans.whereIs(c) : undefined;
  const where: [number, number] | undefined = intro.step === 4 ? [466, 866] : cart ? [cart[0], cart[2]] : at;
  // The `at` key is left out entirely when no place is known, instead of being present and
  // undefined.
  return { text: lines[intro.step]!, ...(where && { at: where }) };
}

/** What the day asks of somebody: first what cannot wait. */
function goal(S: State): { text: string; at?: readonly [number, number] } | null {
  if (S.campaign?.after) return null;
  const { team } = S.player;
  const own = team === 'elf' ? firstCart(S) : team === 'guard' ? Guard.line(S) : Villain.line(S);
  if (own) return own;
  return deedNow(S);
}

/** Lays the war into the country. */
export function install(): void {
  // `run` in the step list doubles as the installed mark; without this test a second call would
  // run the war step twice per tick.
  if (later.steps.includes(run)) return;
  later.steps.push(run);
  later.duty = duty;
  later.says = says;
  later.replies = replies;
  later.goal = goal as typeof later.goal;
  later.nextHour = nextHour;
  later.caravan = {
    KINDS,
    BELLS,
    FELL_TIME,
    ROAD_REACH,
    take: Robbing.take,
    fell: Trees.fell,
    lead: Robbing.lead,
    friends: Robbing.friendsCarry,
    deposit(S, P) {
      const laid = Robbing.deposit(S, P);
      // Goods go to the side of whoever laid them down, and an empty deposit earns nothing.
      if (laid?.n && P.team === 'elf') {
        Store.credit(S, laid.goods);
        // Respect grows by 1.5 for each unit and stops at 8: four units give 6, six would give 9
        // and are cut to 8.
        Store.respect(S, Math.min(8, 1.5 * laid.n), 'кладовая');
      }
      if (laid?.n && P.team === 'villain') Villain.storeGoods(S, laid.goods);
      if (laid?.n && P.team === 'guard') Guard.note(S, Math.min(3, 0.5 * laid.n), 'сдал найденное на дороге');
      return laid;
    },
    hears: Caravans.hears,
    near: offer,
  };
  later.world = { skip, nextTreasury: War.nextTreasury, spyNews: War.spyNews, readiness: War.readiness };
  later.village = {
    deposit: Store.deposit,
    take: Store.take,
    build: Store.build,
    rebuild: Store.rebuild,
    trap(S, P, kind) {
      const done = placeTrap(S, P, kind);
      // Callers get one sentence either way: the trap's own line on success, the reason for
      // refusal otherwise.
      return done.ok ? (kind === 'pit' ? 'Яма закрыта мхом' : 'Петля ждёт') : done.why;
    },
  };
  later.guard = { lootNote: Guard.lootNote };
  later.army = {
    ORDERS,
    TARGETS,
    introStep: Villain.introStep,
    introGoal: Villain.introGoal,
    order: Villain.order,
    startAssault: Villain.startAssault,
  };
}
