// node tools/matches.mjs app/js/games/medieval/kavrel98/bot/campaigns.ts --matches 12: plays each side to each of its
// endings, with a save and a load every morning, and once more from the same seed.
import { body as movement } from '../move/move.ts';
import * as Acts from '../play/acts.ts';
import { pass, untilMorning } from '../play/econ.ts';
import type { RoadAction } from '../play/later.ts';
import { Play, rest } from '../play/play.ts';
import { hash, migrate, pack, unpack } from '../play/save.ts';
import { start } from '../play/start.ts';
import { guardTick, villainAssault, warOrder } from '../play/war.ts';
import type { Spot, Team } from '../types.ts';
import * as Caravans from '../war/caravans.ts';
import { STACK } from '../war/elves.ts';
import { install } from '../war/index.ts';
import { arriveWith, marchOn, pushLadder } from '../war/siege.ts';
import * as Villain from '../war/villain.ts';
import * as War from '../war/world.ts';
import { country } from './duels.ts';

// Runs whole campaigns without a screen and compares them. playMatch picks a team, a manner and a
// wanted ending, campaign lives through the days with a Campaigner, and report turns the results
// into text. All state of a campaign hangs on the Campaigner's play, and its diary collects lines
// for the report. The call to install stands at module level, so it is done before a Campaigner
// from this module can be constructed.
install();
/**
 * A fixed step, not one from the clock: wait(1) takes about thirty of them however fast the
 * machine is, and the comparison of two runs in playMatch depends on that.
 */
const step = 1 / 30;

/** What somebody does with his days. */
type Manner = 'idle' | 'good' | 'bad' | 'burns' | 'away';

/**
 * Drives one Play through its days. The play is replaced at the end of each sleep, so a reference
 * to it or to S that was taken before must not be used after.
 */
export class Campaigner {
  play: Play;
  readonly diary: string[] = [];

  /**
   * The constructor already calls wait, so a subclass that overrides wait gets its first call
   * before its own fields are set.
   */
  constructor(team: Team, seed: number) {
    const W = country();
    W.dyn = [];
    this.play = new Play(start(W, { side: team, hero: `${team}.m`, seed }), W);
    this.play.S.tale.marks.intro = 6;
    this.wait(0.1);
  }
  get S() {
    return this.play.S;
  }

  /** Somebody's ways have been walked often enough by others: here one is there at once. */
  go([x, z]: Spot, yaw = 0): void {
    // A new movement body at the spot replaces the walk. The short wait then gives the game some
    // steps in which to notice where he is.
    this.S.player.mv = movement(this.play.W, x, z, yaw);
    this.wait(0.3, yaw);
  }
  /**
   * Without a yaw he keeps looking where he already aims. Whoever is down gets up before the next
   * step, so a lost fight does not hold up the campaign.
   */
  wait(seconds: number, yaw = this.S.player.fight.aim.yaw): void {
    for (let at = 0; at < seconds; at += step) {
      const { fight } = this.S.player;
      if (fight.down) Acts.rise(this.play, this.S.player.kit.hero!);
      this.play.step(step, { ...rest(yaw) });
      guardTick(this.play);
      // Nothing here reads the events, and over a whole war they would pile up.
      this.play.events.length = 0;
    }
  }
  /** Presses E, if it says so. */
  press(text: string): boolean {
    // A part of the offer's text is enough. Without an offer, with another text or with something
    // other than a deed it returns false and the diary stays as it is.
    const offer = Acts.offerNow(this.play);
    if (!offer?.text.includes(text)) return false;
    const road = offer.what as RoadAction;
    if (road.kind !== 'deed') return false;
    this.diary.push(`день ${this.S.day}: ${road.act(this.play)}`);
    return true;
  }

  sleep(): void {
    const { team } = this.S.player;
    this.go(team === 'elf' ? [440, 868] : team === 'guard' ? [1190, 690] : [222, 204]);
    const { S, play } = this;
    // Time has to pass before the state is packed, so that what is loaded is the morning.
    pass(S, untilMorning(S), play.context);
    play.rested();
    // Kept and loaded.
    const { W } = play;
    // The world object is used again for the loaded play, so its dyn is emptied first. The trip
    // through JSON text drops whatever JSON cannot carry, and a campaign that needs such a thing
    // shows it on the next day.
    W.dyn = [];
    this.play = new Play(unpack(migrate(JSON.parse(JSON.stringify(pack(this.S, W)))), W), W);
  }

  rob(): void {
    // Looks for a cart under way that is neither done nor told. If there is none, up to four
    // passes of three hours follow, and after twelve hours he gives up for this time.
    const find = () => this.S.caravans!.list.find(({ done, state, told }) => !done && !told && state === 'go');
    // Whoever lies in wait for carts has time.
    for (let hours = 0; hours < 12 && !find(); hours += 3) pass(this.S, 3, this.play.context);
    const c = find();
    if (!c) return;
    const [x, , z] = Caravans.whereIs(c);
    this.go([x + 3, z + 3]);
    const p = Caravans.crewOf(this.S, c)[0];
    if (!p) return;
    Caravans.alarm(this.S, c, this.S.player);
    // Its driver runs, and it stands.
    this.wait(14);
    this.go([440, 868]);
  }

  burn(): void {
    // A torch is put into the bag only if none is there, so burning on several days does not heap
    // them up.
    if (!this.S.player.bag.some(({ id }) => id === 'torch')) this.S.player.bag.push({ id: 'torch', n: 1 });
    this.go([STACK[0] + 1, STACK[1] + 1]);
    this.press('Поджечь');
  }

  /** One's service: to be where the order wants one, and to wait. */
  serve(): void {
    // At most eight turns, so an order that never gets done cannot hold up the day: without a
    // route that is about 8 × (1.2 + 0.3 + 12) = 108 seconds. A route's current point goes before
    // the order's own place. On escort he is not moved, and an order without a place gets one
    // turn.
    for (let turn = 0; turn < 8; turn++) {
      this.wait(1.2);
      const { order } = this.S.guard!;
      if (!order || order.state === 'done') return;
      const at = order.pts?.[order.i] ?? order.at;
      if (at && order.kind !== 'escort') this.go([...at]);
      this.wait(order.pts ? 1.2 : 12);
      if (!at) return;
    }
  }

  /** A day of the villain's: wood, iron, ladders, and whoever is hurt. */
  command(manner: Manner): void {
    this.wait(1.2);
    const { play } = this;
    const { villain } = this.S.world!.sides;
    // From day 13 he counts as ready whatever the readiness. If he is ready on day 8, no new
    // orders go out, which leaves the squads a day to come home before day 9, the first on which
    // an assault may begin.
    const isReady = War.readiness(this.S) >= 66 || this.S.day >= 13;
    // Before the walls everybody stays at home.
    if (!isReady || this.S.day < 8) {
      warOrder(play, 2, 'logging', 'camp', false);
      warOrder(play, 1, this.S.day % 2 ? 'mine' : 'logging', this.S.day % 2 ? 'mine' : 'camp', false);
      if (this.S.day % 4 === 2) warOrder(play, 3, 'spy', 'palace', false);
    }
    if (!villain.ram) Villain.build(this.S, 'ram');
    // The first ladder does not wait for the ram, the second and third do: with one ladder and no
    // ram nothing is built, with a ram it goes on up to three.
    if (villain.ladders < 3 && (villain.ram || villain.ladders < 1)) Villain.build(this.S, 'ladder');
    if (manner === 'bad')
      for (const { i } of this.S.army!.people.filter(({ army, alive }) => army && alive).slice(0, 3))
        Villain.punish(this.S, i, this.S.day % 2 ? 'flog' : 'pit');
    else {
      const hurt = this.S.army!.people.find(({ alive, wound }) => alive && wound && wound.life < 60);
      if (hurt) Villain.heal(this.S, hurt.i);
    }
    // A squad with a group is still out, and one such squad puts the assault off to another day.
    const isHome = this.S.army!.squads.every(({ group }) => !group);
    if (this.S.day < 9 || !isReady || !isHome || this.S.world!.assault) return;
    const begun = villainAssault(play, 'forest');
    this.diary.push(`день ${this.S.day}: ${begun.text}`);
    if (begun.ok) this.storm(manner === 'good' || manner === 'bad');
  }

  storm(isWilling: boolean): void {
    this.wait(2);
    const march = marchOn(this.S, this.play.W);
    if (march) {
      pass(this.S, march.hours, this.play.context);
      arriveWith(this.S, march.group, this.play.W);
    }
    // One second a turn, until there is a result or 420 turns are over. A willing hero goes to the
    // banner once the gate is broken or at least four stormers are past x 1156, and is put there
    // again each turn.
    for (let turn = 0; turn < 420 && !this.S.world!.assault?.result; turn++) {
      this.wait(1);
      const { guard } = this.S;
      const inside = this.S.people.filter((p) => p.stormed && p.mv.pos[0] > 1156).length;
      if (isWilling && guard?.siege && (guard.gate.broken || inside > 3))
        this.go([Villain.BANNER[0], Villain.BANNER[1] + 8]);
    }
  }

  defend(isWilling: boolean): void {
    const { assault } = this.S.world!;
    if (!assault || assault.result) return;
    // The day goes on until they are there.
    for (let turn = 0; turn < 60 && !this.S.guard!.siege && !assault.result; turn++) {
      const group = this.S.world!.groups.find(({ id }) => id === assault.group);
      this.go([1180, 712]);
      // Far off, a quarter of an hour passes at once; near, or with no group found, four seconds
      // are played step by step. A group at x 1142, z 1000 is 300 away and time jumps; at z 900 it
      // is 200 away and it does not.
      if (group && Math.hypot(group.at[0] - 1142, group.at[2] - 700) > 220) pass(this.S, 0.25, this.play.context);
      else this.wait(4);
    }
    for (let turn = 0; turn < 400 && !this.S.world!.assault?.result; turn++) {
      const ladder = this.S.guard!.ladders.find(({ up }) => up);
      // He pushes at most on every third turn, so the ladders have time to stand in between.
      if (isWilling && ladder && turn % 3 === 0) {
        this.go([1153.4, ladder.top[1]]);
        pushLadder(this.S, this.S.player, this.play.W, this.play.events);
      }
      this.wait(1);
    }
  }

  /**
   * What the manner means depends on the team: an elf who is good does the same as an idle one,
   * and a guard who is away still serves but misses the defence. Sleep comes last, since it saves
   * the day's results.
   */
  day(manner: Manner): void {
    const { team } = this.S.player;
    if (team === 'elf') {
      if (manner === 'bad') for (let turn = 0; turn < 2; turn++) this.rob();
      if (manner === 'burns' && this.S.day % 3 === 1) this.burn();
    } else if (team === 'guard') {
      if (manner !== 'idle' && manner !== 'bad') this.serve();
      if (manner === 'burns') this.burn();
      if (manner === 'bad') this.rob();
      // Somebody has errands in town on that day.
      if (manner !== 'away') this.defend(manner === 'good');
    } else if (manner !== 'idle') this.command(manner);
    this.sleep();
  }
}

export interface Told {
  team: Team;
  manner: Manner;
  seed: number;
  ending: string;
  day: number;
  diary: readonly string[];
  end: string;
}
export function campaign(team: Team, manner: Manner, seed: number): Told {
  const one = new Campaigner(team, seed);
  // Stops on the first day that brings an ending, or after 23 days. The ending is read after one
  // more second, so one that comes in that second counts too.
  for (let day = 0; day < 23 && !one.S.campaign?.ending; day++) one.day(manner);
  one.wait(1);
  const ending = one.S.campaign?.ending;
  return {
    team,
    manner,
    seed,
    ending: ending?.id ?? '-',
    day: ending?.day ?? 0,
    diary: one.diary,
    end: hash(pack(one.S, one.play.W)),
  };
}

/** Each ending, and the manner of living that leads there, if not from the first seed then from one of the next. */
const endings: readonly (readonly [Team, string, Manner])[] = [
  ['elf', 'hold', 'idle'],
  ['elf', 'burnt', 'idle'],
  ['elf', 'lost', 'bad'],
  ['guard', 'stood', 'good'],
  ['guard', 'limped', 'idle'],
  ['guard', 'fell', 'away'],
  ['guard', 'quiet', 'burns'],
  ['guard', 'expelled', 'bad'],
  ['villain', 'loyal', 'good'],
  ['villain', 'fear', 'bad'],
  ['villain', 'alone', 'burns'],
  ['villain', 'home', 'idle'],
];
/**
 * Counts the first campaign as well, so seven further seeds are tried at most.
 */
const patience = 8;
interface Found extends Told {
  wanted: string;
  isSame: boolean;
}
/**
 * Seeds go up by the number of endings, so each try stays with the same row. Match 3 is the good
 * guard who wants "stood", with seeds 3, 15, 27 and so on up to 87. The last campaign played,
 * wanted ending or not, is then run again from its seed, and the hashes of both final states must
 * agree for isSame.
 */
export function playMatch(match: number): Found {
  const [team, wanted, manner] = endings[match % endings.length]!;
  let told = campaign(team, manner, match);
  for (let more = 1; more < patience && told.ending !== wanted; more++)
    told = campaign(team, manner, match + more * endings.length);
  return { ...told, wanted, isSame: campaign(team, manner, told.seed).end === told.end };
}
/**
 * A wanted ending that did not come and a second run that differed are marked in capitals; below
 * stand the last three lines of the diary.
 */
export const report = (list: readonly Found[]): string =>
  list
    .map(({ team, manner, seed, ending, wanted, day, diary, isSame }) =>
      [
        `${seed} ${team} ${manner}: ${ending} on day ${day}${ending === wanted ? '' : `, NEVER ${wanted}`}${isSame ? '' : ', AND NOT THE SAME TWICE'}`,
        ...diary.slice(-3),
      ].join('\n   '),
    )
    .join('\n');
