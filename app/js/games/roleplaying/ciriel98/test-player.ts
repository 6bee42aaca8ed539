/*
 * Plays the game by itself, from the first statement to an ending. `Player.play` alternates
 * between `tell`, which runs statements until the story pauses, and `stay` or `cross`, which act
 * in the respite or on the map left open and go back into `tell` through `run`. Battles and
 * flights are driven by `fight` and `fly`, which repeat a lost try with another seed and also work
 * alone. One `state` object is shared by all of this and changed in place. In `Player`, whatever
 * cannot be got through throws, while `told` and `log` gather what happened.
 */
import { Battle, type Command } from './rules/battle.ts';
import { answer, Draughts } from './rules/draughts.ts';
import { Field } from './rules/field.ts';
import { DIRV, type FieldInput, type FieldObject, noInput, TS } from './rules/field-types.ts';
import { Flight } from './rules/flight.ts';
import { arrange, found } from './rules/memory.ts';
import { ensure, forget, gain, rest } from './rules/party.ts';
import { archiveOf, nextScene, people, trainings } from './rules/respite.ts';
import { upgrade } from './rules/save.ts';
import { build, type Statement } from './rules/script.ts';
import { type Direction, newState, STEP, type State } from './rules/state.ts';
import { canSee } from './rules/stealth.ts';
import { Story } from './rules/story.ts';
import type { Unit } from './rules/unit.ts';
import { CHAPTER_TEXTS } from './story/index.ts';
import { FLIGHT } from './tables/flights.ts';
import { PASTIMES, RESPITES } from './tables/respites.ts';
import { SKILLS } from './tables/skills.ts';

/**
 * Built once when the module loads and shared by every `Player`.
 */
export const program = build(CHAPTER_TEXTS);

// ── Fights ──

type Style = 'clever' | 'strikes';
/**
 * `toSorted` works on a copy, so the battle's own order stays as it was. The list must not be
 * empty, or the result is undefined in spite of its type.
 */
const weakest = (units: readonly Unit[]) => units.toSorted((one, other) => one.hp - other.hp)[0]!;

/**
 * The rules are tried from top to bottom and the first that fits decides: healing comes before
 * attacking, and plain strikes are the last resort.
 */
function cleverly(battle: Battle, hero: Unit, open: readonly Command[]): readonly [command: string, target?: string] {
  const can = (id: string) => open.find((command) => command.id === id);
  // With 100 hit points at most, a hero counts as hurt at 44 but not at 45.
  const hurt = battle.heroes.filter(({ hp, maxhp }) => hp < maxhp * 0.45);
  // Soup feeds everybody, so it waits for two who are hurt. The single cures below go to the first
  // hurt hero in the list, not to the one worst off.
  if (hurt.length > 1 && can('soup')) return ['soup'];
  if (hurt[0] && can('warm')) return ['warm', hurt[0].id];
  const cure = open.find(({ id }) => id === 'item:pie' || id === 'item:balm');
  if (hurt[0] && cure) return [cure.id, hurt[0].id];
  const aiming = battle.enemies.find(({ aims }) => aims);
  if (aiming && can('push') && aiming.kind !== 'mech') return ['push', aiming.id];
  const mech = battle.enemies.find(({ kind, hacked }) => kind === 'mech' && !hacked);
  if (mech && can('rewire')) return ['rewire', mech.id];
  // By its own description a push moves a foe into the row behind, a wall or a place without
  // floor, so it is kept for the back row of a battle with a hazard. Bosses and foes with `weight`
  // are passed over.
  const back = battle.inRow('back').find(({ boss, weight }) => !boss && !weight);
  if (back && battle.hazard && can('push')) return ['push', back.id];
  return strikes(battle, hero, open);
}

function strikes(battle: Battle, hero: Unit, open: readonly Command[]): readonly [command: string, target?: string] {
  // Blows without a target are dropped here, which is what lets `worth` count on at least one
  // unit.
  const blows = open.filter(({ id }) => SKILLS[id]?.menu === 'strike' && battle.offers.targets(hero, id).length > 0);
  // Rates a blow by its power for the time it takes, so with equal multipliers `quick` (0.55 / 0.5
  // = 1.1) beats `strike` (1 / 1 = 1), and `arc` comes to 0.7 / 1.2 * 1.3, about 0.76.
  const worth = ({ id }: Command) => {
    const { power, tempo, type, target } = SKILLS[id]!;
    // A target may be a unit's id or the name of a row; for a row its first unit stands in.
    const units = battle.offers.targets(hero, id).map((one) => battle.unit(one) ?? battle.inRow(one)[0]!);
    return (power / tempo) * Math.max(...units.map((unit) => battle.mult(unit, type))) * (target === 'row' ? 1.3 : 1);
  };
  const best = blows.toSorted((one, other) => worth(other) - worth(one))[0];
  // A worth of zero means that no target takes anything from the best blow. A push at the first
  // enemy is tried then, and failing that the blow is struck anyway, so that the turn still
  // passes.
  if (!best || worth(best) === 0) {
    const push = open.find(({ id }) => id === 'push');
    if (push) return ['push', battle.enemies[0]!.id];
    return [best?.id ?? 'strike', battle.offers.targets(hero, best?.id ?? 'strike')[0]];
  }
  const targets = battle.offers.targets(hero, best.id);
  // Row names give no unit and fall out here, so a blow at a row leaves `units` empty and takes
  // the first row offered.
  const units = targets.flatMap((id) => battle.unit(id) ?? []);
  return [best.id, units.length ? weakest(units).id : targets[0]];
}

/**
 * Only enabled commands are handed on, so neither style has to ask whether a skill can be paid
 * for.
 */
export function choice(
  battle: Battle,
  hero: Unit,
  style: Style,
): readonly [command: string, target: string | undefined] {
  const open = battle.offers.commands(hero).filter(({ enabled }) => enabled);
  const [command, target] = style === 'clever' ? cleverly(battle, hero, open) : strikes(battle, hero, open);
  return [command, target];
}

/** Answers whether it was won, at once or after so many defeats. */
export function fight(state: State, group: string, style: Style = 'clever', tries = 1, seed = 7): Battle | undefined {
  ensure(state);
  for (let defeats = 0; defeats < tries; defeats++) {
    // Rests between tries, but not before the first, so that one starts from the state as it was
    // given.
    if (defeats > 0) rest(state);
    // Each defeat shifts the seed by 77, from 7 to 84 to 161, so that a retry does not just repeat
    // the lost battle. Help comes with the third try.
    const battle = new Battle({
      S: state,
      group,
      seed: seed + defeats * 77,
      help: defeats > 1,
      retry: defeats,
      noFlee: true,
    });
    battle.proceed();
    // A battle that drags on for 400 rounds of this loop counts as a lost try. Questions use up
    // rounds too.
    for (let turn = 0; turn < 400 && !battle.over; turn++) {
      // An open question is settled before anybody acts, with its first option.
      if (battle.ask) {
        battle.answer(battle.ask.options[0]!.id);
        continue;
      }
      const hero = battle.unit(battle.turn);
      if (!hero) break;
      battle.act(...choice(battle, hero, style));
    }
    // `end` counts as success just like `win`; anything else leads to the next try.
    if (battle.over === 'win' || battle.over === 'end') return battle;
  }
  return undefined;
}

// ── Flights ──

/** Flies where nothing will be, and under whatever can be shot. */
export function fly(id: string, difficulty = 'normal', tries = 4): { flight: Flight; defeats: number } | undefined {
  for (let defeats = 0; defeats < tries; defeats++) {
    // Seeds run 11, 16, 21 and so on; help is given from the third try.
    const flight = new Flight({ id, seed: 11 + defeats * 5, difficulty, help: defeats > 1 });
    for (let step = 0; step < 60 * 240 && !flight.over; step++) {
      // Steers on every fourth step, the first included, and the stick stays where it was in
      // between.
      if (step % 4 === 0) steer(flight);
      flight.step(STEP, { ...stick, dash: false });
      // Nobody reads the events here, so they are thrown away before they pile up.
      flight.events.length = 0;
    }
    if (flight.over === 'win') return { flight, defeats };
  }
  return undefined;
}

/**
 * One object for all flights: `steer` changes it in place and returns it. Copy it if a direction
 * has to be kept.
 */
const stick = { dx: 0, dy: 0, fire: true };
/**
 * Tries standing still and the eight directions, looks at four moments ahead for each, and keeps
 * the direction with the best score.
 */
export function steer(flight: Flight): typeof stick {
  const { ship, foes, bolts } = flight;
  // Radii are widened by 9 for bolts and 11 for foes to leave room for the ship. Foes get a
  // guessed downward speed by what they are doing, 260 in a dive against 34 on the ground; bolts
  // keep their own.
  const threats = [
    ...bolts.filter(({ delay }) => delay <= 0).map((bolt) => ({ ...bolt, r: bolt.r + 9 })),
    ...foes
      .filter(({ wait, mode, kind }) => wait <= 0 && mode !== 'escort' && kind !== 'cannon' && kind !== 'wing')
      .map(({ x, y, r = 11, kind, mode, phase }) => ({
        x,
        y,
        vx: 0,
        vy: kind === 'geyser' ? 0 : phase === 'dive' ? 260 : mode === 'ground' ? 34 : 60,
        r: r + 11,
      })),
  ];
  // The smaller `y` is farther ahead, so sorting downwards picks the foe closest in front of the
  // ship. With no prey the ship drifts towards the middle.
  const prey = foes
    .filter(
      ({ wait, kind, y, phase }) =>
        wait <= 0 &&
        !['spire', 'geyser', 'ally', 'wing'].includes(kind) &&
        y < ship.y - 10 &&
        y > -10 &&
        phase !== 'out',
    )
    .toSorted((one, other) => other.y - one.y)[0];
  const aim = prey?.x ?? FLIGHT.w / 2;
  let best = Number.NEGATIVE_INFINITY;
  // Zero comes first and an equal score does not replace the best one, so the ship moves only when
  // that is strictly better.
  for (const dx of [0, -1, 1]) {
    for (const dy of [0, -1, 1]) {
      let score = 0;
      for (const ahead of [0.12, 0.25, 0.4, 0.6]) {
        // Holds the guess inside the margins, so pressing against an edge is scored where the ship
        // would really stop. From x = 15, going left for 0.25 gives -12.5, which becomes 10.
        const x = Math.max(10, Math.min(FLIGHT.w - 10, ship.x + dx * 110 * ahead));
        const y = Math.max(70, Math.min(FLIGHT.h - 12, ship.y + dy * 110 * ahead));
        for (const one of threats) {
          const far = Math.hypot(one.x + one.vx * ahead - x, one.y + one.vy * ahead - y);
          // A collision costs more the sooner it comes: about 662 at 0.12 and 321 at 0.6. A near
          // miss costs a flat 40.
          if (far < one.r + 4) score -= 900 / (1 + ahead * 3);
          else if (far < one.r + 18) score -= 40;
        }
        // Draws the ship under its prey and, more weakly, to a height of 196. Sixty units off the
        // aim cost 36 a moment, a little less than a near miss.
        score -= Math.abs(x - aim) * 0.6 + Math.abs(y - 196) * 0.25;
      }
      if (score <= best) continue;
      best = score;
      Object.assign(stick, { dx, dy });
    }
  }
  return stick;
}

// ── Fields ──

/**
 * The way through each map: whom to speak to, in order. `push crate right` stands on the other side of it and pushes,
 * `sense` listens.
 */
export const WAYS: Readonly<Record<string, readonly (readonly string[])[]>> = {
  home_garden: [
    ['box', 'house', 'gate'],
    ['haldi', 'box', 'house', 'niarel'],
  ],
  station_hall: [
    ['door_owner', 'twins', 'train'],
    ['sweeper', 'buffet', 'train'],
  ],
  velkar_market: [
    ['pimmo', 'cobbler', 'hatch'],
    ['kid', 'cobbler', 'hatch'],
  ],
  kessan_tunnels: [
    ['push ore_cart right', 'light'],
    ['at 6,9', 'face right', 'sense', 'push', 'light'],
  ],
  kessan_mine: [
    ['sorro', 'lift'],
    ['cart_lever', 'lift'],
  ],
  salt_street: [
    ['bakery', 'bridge', 'grusk'],
    ['fountain', 'corner', 'grusk'],
  ],
  salt_cells: [
    ['cell_door', 'tapper', 'dremm', 'ramp'],
    ['at 5,14', 'face right', 'push', 'dremm', 'ramp'],
  ],
  temple_night: [
    ['pot', 'brannock', 'niarel', 'sluice'],
    ['pot', 'brannock', 'niarel', 'chute', 'sluice'],
  ],
  lamp_shop: [
    ['old', 'shards', 'pimmo'],
    ['hum', 'dark', 'pimmo'],
  ],
  storm_hut: [
    ['stove', 'window', 'grusk'],
    ['kettle', 'board', 'grusk'],
  ],
  thors_house: [
    [
      'cook',
      'lamp_kitchen',
      'lamp_stair',
      'lamp_nursery',
      'thors',
      'lamp_portrait',
      'thors',
      'lamp_study',
      'thors',
      'cellar',
    ],
  ],
  ash_road: [
    ['well', 'quiet', 'hut'],
    ['at 12,3', 'fight robbers', 'at 24,4', 'hut'],
  ],
  fir_wood: [
    ['hermit', 'clearing'],
    ['push stump up', 'at 18,4', 'fight moths', 'clearing'],
  ],
  grey_shore: [['at 3,7', 'at 26,7', 'at 15,9', 'at 3,11', 'at 26,11', 'at 5,13', 'at 26,2', 'at 21,13', 'olma']],
  held_city: [
    ['bakery', 'sorro', 'refugee', 'crane', 'depot', 'bakery'],
    ['bakery', 'fight street_patrol', 'depot', 'crane', 'bakery'],
  ],
  dubki: [['vent_left', 'vent_top', 'vent_right', 'barrier']],
  manor_garden: [
    ['latch', 'out'],
    ['swing', 'emmi_gate', 'out'],
  ],
  ossaret: [['post', 'boats', 'home']],
  dream_house: [['winter', 'gate', 'summer', 'rain', 'middle', 'shade']],
  depot_hall: [
    ['lever', 'whistle'],
    ['at 4,6', 'at 8,4', 'at 10,1', 'at 18,2', 'face right', 'sense', 'push', 'whistle'],
  ],
  barge_deck: [
    ['dog', 'lyonya', 'rope'],
    ['shade', 'board', 'rope'],
  ],
  long_table: [
    ['lissa', 'bridge', 'haldi'],
    ['dance', 'levon', 'haldi'],
  ],
  river_camp: [['bucket', 'haldi']],
  citadel_yard: [
    ['at 2,8', 'face right', 'push', 'winch', 'gate'],
    ['fight yard_watch', 'gate'],
  ],
  citadel_stair: [
    ['fight stair_watch', 'clerk', 'dam_door', 'dam'],
    ['clerk', 'dam_door', 'dam'],
  ],
};

/**
 * Everything is optional; an empty object gives the first answers, the first way through each map
 * and the `clever` style.
 */
export interface Wishes {
  /** Which of the answers is given, by the words of the question; the first where nothing is said. */
  choose?(title: string, options: readonly { text: string }[], state: State): number | undefined;
  style?: Style;
  /**
   * Index into the ways of a map, wrapped by their number: 3 on a map with two ways takes the
   * second. It must not be negative.
   */
  way?: number;
  /** Speaks to everybody and looks at everything. */
  isThorough?: boolean;
  onStatement?(statement: Statement, story: Story): void;
  /** Whether he closes the window now, and goes on later. */
  leaves?(statement: Statement): boolean;
}

/** How long somebody sits who reads thirteen letters a second, thinks ten seconds a turn and looks around on his walks. */
export const hoursOf = ({ letters, choices, turns, fieldSeconds, flightSeconds }: Player['told']): number =>
  (letters / 13.5 + choices * 7 + turns * 10 + fieldSeconds * 8 + flightSeconds * 1.6) / 3600;

/** Goes through the whole story without a page. */
export class Player {
  /**
   * Replaced by a new object in `comeBack`, so read it from here each time and do not keep it.
   */
  story: Story;
  state: State;
  /**
   * The map being walked. Walking methods compare it with the field they were given to notice that
   * a scene has led elsewhere.
   */
  field: Field | undefined;
  /**
   * Set while a respite is open; `play` looks at it before the field.
   */
  respite: string | undefined;
  ending: string | undefined;
  readonly wishes: Wishes;
  readonly told = {
    lines: 0,
    choices: 0,
    gestures: 0,
    fights: 0,
    fieldSeconds: 0,
    flightSeconds: 0,
    turns: 0,
    letters: 0,
  };
  readonly log: string[] = [];
  /** The state before each fight, for whoever wants to try it in another way. */
  readonly before: { group: string; state: State }[] = [];
  /**
   * Counts scenes started on a map whose label ends in `_seen`.
   */
  caught = 0;
  /**
   * Holds field id and object id joined, so a second visit to a map does not repeat its greetings.
   */
  private readonly greeted = new Set<string>();

  /**
   * A state passed in is played on directly and changed, not copied.
   */
  constructor(wishes: Wishes = {}, state = newState(), start = CHAPTER_TEXTS.pro!.start!) {
    this.wishes = wishes;
    this.state = state;
    this.story = new Story(program, state, start);
  }

  /**
   * Gives 'none' if 400 scenes pass without an ending, and throws if the story pauses with neither
   * a respite nor a map open.
   */
  play(): string {
    for (let scene = 0; scene < 400 && !this.ending; scene++) {
      this.tell();
      if (this.ending) break;
      if (this.respite) this.stay(this.respite);
      else if (this.field) this.cross(this.field);
      else throw new Error(`the story stops at ${this.story.pc.label}`);
    }
    return this.ending ?? 'none';
  }

  /** Runs the story until nobody speaks any more. */
  private tell(): void {
    for (let count = 0; count < 5000 && !this.ending; count++) {
      const statement = this.story.next();
      if (!statement) return;
      this.wishes.onStatement?.(statement, this.story);
      // This may replace `this.story`, so the lines below have to read it again.
      if (this.wishes.leaves?.(statement)) this.comeBack();
      // A choice moves on through `story.choose`, so it skips `perform` and the `pass` at its end.
      if (statement.op === 'choice') {
        this.answer(statement.title);
        continue;
      }
      if (statement.op === 'say') {
        this.told.lines++;
        this.told.letters += statement.text.length;
      }
      if (this.perform(statement)) return;
    }
  }

  /** All that a saved game keeps, and nothing else. */
  private comeBack(): void {
    // Going through JSON loses whatever JSON cannot hold, and `upgrade` treats the rest like a
    // loaded save. The result is copied into the same `state` object, because others hold a
    // reference to it. The new story starts at the saved label and is then restored to the
    // snapshot.
    const { state, story } = this;
    const kept = upgrade(JSON.parse(JSON.stringify({ v: 3, S: { ...state, scene: story.snapshot() } }))).S;
    Object.assign(state, kept);
    this.story = new Story(program, state, kept.scene!.pc.label);
    this.story.restore(kept.scene!);
  }

  private answer(title: string): void {
    const open = this.story.options();
    // The wish counts among the open options only; `index` is what leads back to the story's own
    // numbering.
    const wished = this.wishes.choose?.(
      title,
      open.map(({ option }) => option),
      this.state,
    );
    // No wish means the first option, and one too high is cut to the last: 5 among three gives the
    // third.
    const { option, index } = open[Math.min(open.length - 1, wished ?? 0)]!;
    const statement = this.story.step();
    const gestures = statement?.op === 'choice' ? (statement.vessil?.gestures ?? []) : [];
    this.told.choices++;
    if (gestures.length) this.told.gestures++;
    // The option's own gesture is used only if the choice offers it; otherwise the answer is given
    // calmly.
    this.story.choose(index, option.means && gestures.includes(option.means) ? option.means : 'calm');
  }

  /** Answers whether the story must wait for something else. */
  private perform(statement: Statement): boolean {
    const { story, state } = this;
    switch (statement.op) {
      case 'battle':
        this.fight(statement.words[0]!);
        break;
      case 'flight': {
        const flown = fly(statement.words[0]!);
        if (!flown) throw new Error(`${statement.words[0]} cannot be flown`);
        // Lost tries are taken to last as long as the won one: 90 seconds with two defeats count
        // as 270.
        this.told.flightSeconds += flown.flight.t * (1 + flown.defeats);
        this.log.push(`flight ${statement.words[0]}: ${Math.round(flown.flight.t)} s, ${flown.defeats} defeats`);
        gain(state, 30 + 4 * flown.flight.stats.kills);
        break;
      }
      case 'field': {
        // The words are the map, the column, the row and the direction. Tiles become pixels here,
        // 8 across and 14 down inside the tile.
        const [map = '', x, y, dir] = statement.words;
        ensure(state);
        this.field = new Field(state, map, null, {
          x: Number(x) * TS + 8,
          y: Number(y) * TS + 14,
          dir: dir as Direction,
        });
        break;
      }
      case 'respite':
        // Passes the statement itself, because returning true skips the shared `pass` below.
        story.pass();
        story.done = true;
        this.respite = statement.words[0]!;
        state.respite = { id: this.respite };
        state.field = null;
        this.field = undefined;
        rest(state);
        return true;
      case 'palace':
        arrange(state, found(state));
        break;
      case 'draughts':
        this.sit(statement.words[0]!);
        break;
      case 'forget':
        forget(state);
        break;
      case 'chapter':
        state.chapter = statement.words[0]!;
        state.field = null;
        this.field = undefined;
        break;
      case 'ending':
        this.ending = statement.words[0]!;
        return true;
    }
    story.pass();
    // Once the state has no field, the player must let go of it too, or `play` would go on walking
    // a map that was left.
    if (!state.field) this.field = undefined;
    return false;
  }

  /** Both sides think equally far. */
  private sit(who: string): void {
    // Only the turns of side 1 are counted as thinking time.
    const game = new Draughts();
    while (!game.over) {
      if (game.turn === 1) this.told.turns++;
      game.go(answer(game.board, game.turn, 2));
    }
    this.state.flags[`game_${who}`] = game.over;
  }

  private fight(group: string): void {
    const { state } = this;
    ensure(state);
    // A copy is needed, since the fight changes the state in place.
    this.before.push({ group, state: structuredClone(state) });
    // Twelve tries, with a first seed that rises by one for each fight won so far: 31, then 32.
    const battle = fight(state, group, this.wishes.style, 12, 31 + this.told.fights);
    if (!battle) throw new Error(`${group} cannot be won`);
    this.told.fights++;
    const turns = Object.values(battle.turns).reduce((sum, one) => sum + one, 0);
    this.told.turns += turns;
    battle.keep();
    state.flags[`fight_${group}`] = battle.outcome ?? 'won';
    gain(state, battle.rewards?.xp ?? 0);
    state.credits += battle.rewards?.credits ?? 0;
    const level = state.party[0]?.level;
    this.log.push(
      `${state.chapter} ${group}: ${turns} turns, level ${level}, left ${state.party.map(({ hp, maxhp }) => Math.round((100 * hp) / maxhp)).join('/')} %`,
    );
  }

  /**
   * The stack is emptied first, so that the scene has nothing older to return to.
   */
  private run(label: string): void {
    this.story.stack = [];
    this.story.jump(label);
    this.tell();
  }

  /** Speaks to everybody, learns what can be learnt, and leaves. */
  private stay(id: string): void {
    const { state } = this;
    for (const { who, open } of people(state, id)) {
      // Somebody who is not open, or has no scene left, gets the ordinary talk instead.
      const scene = open ? nextScene(state, who) : undefined;
      this.run(scene?.label ?? `rs_talk_${who}`);
      if (scene) state.flags[`met_${who}_${id}`] = true;
      // Who takes the time sits down with everybody until nothing new is said.
      for (let round = 0; this.wishes.isThorough && round < 3; round++) this.run(`rs_talk_${who}`);
    }
    for (const [label, { at }] of Object.entries(PASTIMES)) if (this.wishes.isThorough && at === id) this.run(label);
    const shelf = archiveOf(id);
    if (this.wishes.isThorough && shelf) this.run(`rs_archive_${shelf}`);
    // The lessons are asked for anew in each round, so one that opens through another is still
    // taken.
    for (let round = 0; round < 3; round++)
      for (const { id: lesson, enabled } of trainings(state)) if (enabled) this.run(`tr_${lesson}`);
    this.run(`rs_meditate_${id}`);
    // Cleared before the jump; otherwise `play` would enter the same respite again.
    this.respite = undefined;
    state.respite = null;
    this.story.stack = [];
    this.story.jump(RESPITES[id]!.leave);
  }

  // ── Walking ──

  private step(field: Field, input: Partial<FieldInput>): boolean {
    field.step(STEP, { ...noInput, ...input });
    this.told.fieldSeconds += STEP;
    // `splice(0)` empties the queue while taking from it, so no event is handled twice when a
    // scene runs in between.
    for (const event of field.events.splice(0)) {
      if (event.type === 'scene') {
        if (event.label.endsWith('_seen')) this.caught++;
        this.run(event.label);
        if (this.field === field) field.refresh();
        // After a scene the remaining events are dropped. False tells the callers that this map is
        // over and their walk must stop.
        return this.field === field;
      }
      if (event.type !== 'battle') continue;
      this.fight(event.group);
      // `fight` throws unless it wins, so the foe can be settled as beaten.
      field.resolve(event.obj, 'won');
    }
    return true;
  }

  private cross(field: Field): void {
    const ways = WAYS[field.id];
    if (!ways) throw new Error(`no way through ${field.id}`);
    const way = ways[(this.wishes.way ?? 0) % ways.length]!;
    for (const order of way) {
      if (this.wishes.isThorough && !this.greet(field, way)) return;
      if (!this.obey(field, order)) return;
    }
    // The limit is on walking time over all maps together, 12000 seconds. Below it, `play` may
    // simply walk the way again.
    if (this.field === field && this.told.fieldSeconds > 60 * 200) throw new Error(`lost in ${field.id}`);
  }

  /** Those whom one can reach now, and who are not on the way anyhow. */
  private greet(field: Field, way: readonly string[]): boolean {
    const isBeside = (object: FieldObject) => (x: number, y: number) =>
      Math.abs(x - object.x) + Math.abs(y - object.y) === 1;
    for (const object of field.objs.filter(
      ({ type, id }) => (type === 'npc' || type === 'cocoon') && !way.includes(id),
    )) {
      // Marked as greeted only once a path exists, so somebody behind a closed door gets another
      // chance before the next order.
      if (this.greeted.has(field.id + object.id) || !this.next(field, isBeside(object), true)) continue;
      this.greeted.add(field.id + object.id);
      if (!this.use(field, object.id)) return false;
    }
    return true;
  }

  /** False when the field is no longer the one that was walked. */
  private obey(field: Field, order: string): boolean {
    // An order is a word, a name and a side, as in `push ore_cart right`. A word that is no
    // command is taken as the id of an object to use.
    const [word = '', name = '', side = ''] = order.split(' ');
    if (word === 'at') {
      const [x = 0, y = 0] = name.split(',').map(Number);
      return this.walkTo(field, (column, row) => column === x && row === y);
    }
    if (word === 'face') return this.face(field, name as Direction);
    if (word === 'sense') return this.step(field, { sense: true });
    // Without a name it pushes from where the player stands, so `at` and `face` have to come
    // before it.
    if (word === 'push' && !name) return this.step(field, { push: true });
    if (word === 'push') {
      const crate = field.all.find(({ id }) => id === name)!;
      const [dx, dy] = DIRV[side as Direction];
      // To push right, a crate at 5,3 needs the player at 4,3.
      const isThere = this.walkTo(field, (x, y) => x === crate.x - dx && y === crate.y - dy);
      return isThere && this.face(field, side as Direction) && this.step(field, { push: true });
    }
    if (word === 'fight') return this.meet(field, name);
    return this.use(field, word);
  }

  /**
   * The foe may move, so its tile is worked out again for each try and a walk lasts 30 steps at
   * most. It is over when the foe is gone from the map.
   */
  private meet(field: Field, id: string): boolean {
    const foe = field.objs.find((one) => one.id === id);
    for (let tries = 0; foe && tries < 900 && field.objs.includes(foe); tries++) {
      // One pixel is taken off so that feet exactly on a tile's lower edge still belong to that
      // tile.
      const at = [Math.floor(foe.px / TS), Math.floor((foe.py - 1) / TS)] as const;
      if (!this.walkTo(field, (x, y) => Math.abs(x - at[0]) + Math.abs(y - at[1]) <= 1, 30)) return false;
      if (field.objs.includes(foe) && !this.step(field, {})) return false;
    }
    return true;
  }

  private use(field: Field, id: string): boolean {
    const object = field.objs.find((one) => one.id === id);
    // An object that is no longer there counts as done, and the way goes on.
    if (!object) return true;
    for (let tries = 0; tries < 40; tries++) {
      const isBeside = (x: number, y: number) => Math.abs(x - object.x) + Math.abs(y - object.y) === 1;
      if (!this.walkTo(field, isBeside)) return false;
      const [x, y] = field.playerTile;
      // `walkTo` also answers true when its patience runs out, so the place is checked again.
      if (!isBeside(x, y)) continue;
      const [dx, dy] = [object.x - x, object.y - y];
      const dir = (Object.keys(DIRV) as Direction[]).find((one) => DIRV[one][0] === dx && DIRV[one][1] === dy)!;
      if (!this.face(field, dir)) return false;
      // Interacts only if the field would really pick this object; otherwise the approach starts
      // over.
      if (field.target() === object) return this.step(field, { interact: true });
    }
    throw new Error(`${id} of ${field.id} cannot be used`);
  }

  /**
   * Turns by walking towards that side for a single step.
   */
  private face(field: Field, dir: Direction): boolean {
    const [dx, dy] = DIRV[dir];
    return this.step(field, { dx, dy });
  }

  /** Keeps out of sight, and waits where there is no way around it. */
  private walkTo(field: Field, isGoal: (x: number, y: number) => boolean, patience = 6000): boolean {
    for (let count = 0; count < patience; count++) {
      const [x, y] = field.playerTile;
      // Being on the right tile is not enough; the player also has to stand within 3 pixels of its
      // standing point.
      if (isGoal(x, y) && Math.abs(field.p.x - x * TS - 8) < 3 && Math.abs(field.p.y - y * TS - 12) < 3) return true;
      // After 70 % of the patience, about 4200 of 6000 steps, watching eyes no longer bar the way.
      const isBold = count > patience * 0.7;
      const next = isGoal(x, y) ? ([x, y] as const) : this.next(field, isGoal, isBold);
      if (!next) {
        // With no path it stands still and asks again, since a watcher may turn away; only the
        // last step gives up.
        if (count > patience - 2) throw new Error(`${field.id}: no way from ${x},${y}`);
        if (!this.step(field, {})) return false;
        continue;
      }
      const [dx, dy] = [next[0] * TS + 8 - field.p.x, next[1] * TS + 12 - field.p.y];
      // Moves along one axis at a time, sideways first if the next tile lies in another column.
      // Offsets up to 1.5 pixels count as none, which keeps it from twitching back and forth.
      const along = Math.abs(dx) > 1.5 && (Math.abs(dy) <= 1.5 || next[0] !== x);
      const input = along ? { dx: Math.sign(dx), dy: 0 } : { dx: 0, dy: Math.abs(dy) > 1.5 ? Math.sign(dy) : 0 };
      if (!this.step(field, input)) return false;
    }
    return true;
  }

  /**
   * Searches breadth first and returns only the first tile of a shortest path, because `walkTo`
   * asks again on every step. The start itself never counts as the goal.
   */
  private next(
    field: Field,
    isGoal: (x: number, y: number) => boolean,
    isBold: boolean,
  ): readonly [number, number] | undefined {
    const start = field.playerTile;
    // Numbers the tiles row by row: on a map 20 wide, 3,2 becomes 43.
    const key = (x: number, y: number) => y * field.w + x;
    // Remembers from where each tile was reached and so also which were visited; null marks the
    // start.
    const before = new Map<number, readonly [number, number] | null>([[key(...start), null]]);
    const queue: (readonly [number, number])[] = [start];
    const eyes = field.objs.filter(({ type, watch }) => type === 'enemy' && watch);
    const drifts = field.objs.filter(({ type }) => type === 'drift');
    const isBarred = (x: number, y: number) => drifts.some((one) => one.x === x && one.y === y);
    const isSeen = (x: number, y: number) => !isBold && eyes.some((enemy) => seenBy(field, enemy, x, y));
    // The loop also reaches tiles pushed while it runs, which is what carries the search outward.
    for (const at of queue) {
      if (isGoal(...at) && at !== start) {
        let step = at;
        // Follows the path back until the tile before is the start: from start, A, B, goal it
        // returns A.
        for (let back = before.get(key(...step)); back && back !== start; back = before.get(key(...step))) step = back;
        return step;
      }
      for (const [dx, dy] of Object.values(DIRV)) {
        const [x, y] = [at[0] + dx, at[1] + dy];
        if (before.has(key(x, y)) || !field.walkable(x, y) || isBarred(x, y) || isSeen(x, y)) continue;
        before.set(key(x, y), at);
        queue.push([x, y]);
      }
    }
    return undefined;
  }
}

/** Whether somebody would notice her there, now or in a moment. */
function seenBy(field: Field, enemy: FieldObject, x: number, y: number): boolean {
  const { x: px, y: py } = field.p;
  const [dx, dy] = [x * TS + 8 - enemy.px, y * TS + 12 - enemy.py];
  // Closer than 26 pixels counts as noticed whichever way the enemy looks.
  if (Math.hypot(dx, dy) < 26) return true;
  // `canSee` is asked about the field's own player, so the player is put on that tile for the
  // question and must be put back afterwards, or planning a path would move her.
  Object.assign(field.p, { x: x * TS + 8, y: y * TS + 12 });
  const isSeen = canSee(field, enemy);
  Object.assign(field.p, { x: px, y: py });
  return isSeen;
}
