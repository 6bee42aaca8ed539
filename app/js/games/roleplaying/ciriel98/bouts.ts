/*
 * Starts fights and flights, waits for the view to report the end, and then decides what follows:
 * another try, rewards, the next line of the story or the map. Start and end methods call each
 * other through `onEnd`: a defeat raises the shared count `defeats` and begins the same bout
 * again, while any other end sets it back to zero. The numbers of fights and flights live in the
 * state's flags and feed the seeds.
 */
import { Battle, type Encounter } from './rules/battle.ts';
import type { Field } from './rules/field.ts';
import { Flight } from './rules/flight.ts';
import { ensure, gain, rest } from './rules/party.ts';
import type { State } from './rules/state.ts';
import { HEROES } from './tables/heroes.ts';
import { type BattleResult, BattleView } from './view/battle/battle-view.ts';
import { type FlightResult, FlightView } from './view/flight/flight-view.ts';
import type { VN } from './view/vn.ts';

interface Host {
  readonly vn: VN;
  readonly state: State;
  readonly field: Field | null;
  readonly device: string;
  held(): ReadonlySet<string>;
  /** What was held or pressed before belongs to another mode. */
  letGo(): void;
  readonly bookmark: { keep(): void };
  readonly notice: { say(text: string): void };
}

/** Fights and flights: begun, lost, tried again with help, and what they bring. */
export class Bouts {
  battle: BattleView | null = null;
  flight: FlightView | null = null;
  /** One after the other, in the same fight or flight. */
  defeats = 0;
  /** What was in the bag, and whether the chip was still to be given back, before the first try. */
  private before = { items: {} as State['items'], hasChip: false };
  private readonly host: Host;

  constructor(host: Host) {
    this.host = host;
  }

  clear(): void {
    this.battle = null;
    this.flight = null;
    this.defeats = 0;
  }

  startBattle(encounter: Encounter, help = false): void {
    const { defeats, host } = this;
    const { state } = host;
    ensure(state);
    const chip = `chip_${state.chapter}`;
    // The first try copies the bag. Each later one rests the party, puts a fresh copy back, so
    // that what the lost try used up returns, and clears the chip's flag if it was not set before
    // the first try.
    if (defeats === 0) this.before = { items: { ...state.items }, hasChip: !state.flags[chip] };
    else {
      rest(state);
      state.items = { ...this.before.items };
      if (this.before.hasChip) delete state.flags[chip];
    }
    const fights = Number(state.flags.fights ?? 0) + 1;
    state.flags.fights = fights;
    // The count makes the seed differ between tries even when the clock stands still: the second
    // fight at time 3.2 gets 2 * 7919 + 32 = 15870.
    const seed = 7919 * fights + Math.round(10 * state.time);
    const { group, advantage, script = false } = encounter;
    const battle = new Battle({ S: state, group, advantage, seed, help, retry: defeats, noFlee: script });
    this.battle = new BattleView(host, { battle, defeats, onEnd: (result) => this.endBattle(encounter, result) });
    host.letGo();
  }

  endBattle(encounter: Encounter, result: BattleResult): void {
    // Taken out of the view first, since the field is emptied below and the reward still needs the
    // fight.
    const battle = this.battle!.b;
    const { vn, field, state } = this.host;
    this.battle = null;
    this.host.letGo();
    if (result.over === 'lose') {
      this.defeats++;
      this.startBattle(encounter, result.help);
      return;
    }
    // Zero must come before the restart below, so that a repeated fight counts as a first try and
    // copies the bag anew.
    this.defeats = 0;
    this.reward(battle, encounter.group);
    if (encounter.script) vn.advance();
    else if (encounter.dev || !field) {
      rest(state);
      this.startBattle(encounter);
    } else if (result.over === 'win') field.resolve(encounter.obj!, 'won');
    else field.release(encounter.obj!);
  }

  private reward(battle: Battle, group: string): void {
    const { state } = this.host;
    battle.keep();
    // A fight that was fled has no rewards, and all four count as zero.
    const { xp, credits, dark, talked } = battle.rewards ?? { xp: 0, credits: 0, dark: 0, talked: 0 };
    // A lost bet comes back as a negative number, hence the floor at zero.
    state.credits = Math.max(0, state.credits + credits + battle.betResult());
    state.dark = Math.min(100, state.dark + dark);
    state.flags[`fight_${group}`] = battle.outcome ?? (talked ? 'talked' : 'won');
    const risen = gain(state, xp);
    if (risen.length)
      this.host.notice.say(
        `Новый уровень: ${risen.length > 3 ? 'у всех' : risen.map((id) => HEROES[id]!.name).join(', ')}`,
      );
  }

  startFlight(id: string, label: string | null = null, isPractice = false, help = false): void {
    const { state } = this.host;
    // Later tries pass no label, so they leave the bookmark as it was.
    if (label) this.host.bookmark.keep();
    const flights = Number(state.flags.flights ?? 0) + 1;
    state.flags.flights = flights;
    const seed = 104729 * flights + Math.round(10 * state.time);
    const flight = new Flight({ id, seed, difficulty: state.difficulty, help });
    const onEnd = (result: FlightResult) => this.endFlight(id, isPractice, result);
    this.flight = new FlightView(this.host, { flight, defeats: this.defeats, onEnd });
    this.host.letGo();
  }

  endFlight(id: string, isPractice: boolean, result: FlightResult): void {
    this.flight = null;
    this.host.letGo();
    if (result.over === 'lose') {
      this.defeats++;
      this.startFlight(id, null, isPractice, result.help);
      return;
    }
    this.defeats = 0;
    // Five kills give 30 + 4 * 5 = 50; missing stats count as no kills.
    gain(this.host.state, 30 + 4 * (result.stats?.kills ?? 0));
    if (isPractice) this.startFlight(id, null, true);
    else this.host.vn.advance();
  }
}
