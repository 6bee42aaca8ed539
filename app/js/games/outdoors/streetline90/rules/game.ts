/*
 * Runs the game on top of a World: money, lives, chapters, missions, telephones, garages and
 * saving. newGame or resume builds the progress record, and startChapter makes a fresh World and
 * hooks the rules to its events. From then on update steps the world first, which reports back
 * through hear, and afterwards moves phones, mission, rampage and cab along. What must outlast a
 * chapter lives in prog; the rest is reset by startChapter. Death and arrest change the mode, and
 * recover brings the player back or ends the game.
 */
import { Cab } from './cab.ts';
import type { City, Garage } from './city.ts';
import { dist, fmtMoney, genderize, type Spot } from './core.ts';
import { setWanted } from './hazards.ts';
import { Mission } from './missions.ts';
import { GANGS, PEDS } from './people.ts';
import { pickupsOf } from './pickups.ts';
import { Rampage } from './rampage.ts';
import type { Car, Input, Pickup, Player, WorldEvents } from './records.ts';
import type { MissionDef } from './steps.ts';
import { VEHICLES } from './vehicles.ts';
import { World } from './world.ts';

export interface Marker extends Spot {
  r?: number;
  ground?: boolean;
  color?: string;
  phone?: boolean;
  arrowOnly?: boolean;
}
/**
 * Both times are in seconds: t is the age, and the message goes once it reaches life.
 */
export interface Message {
  text: string;
  kind: string;
  t: number;
  life: number;
}
export interface Chapter {
  title: string;
  intro: string;
  /**
   * Money to be earned within this chapter before its finale rings, not a total score.
   */
  target: number;
  /** Telephones, and who is at the other end. */
  phones: Readonly<Record<string, string>>;
  /**
   * A key of city.places, like the phone ids.
   */
  start: string;
  /** Cars that somebody abroad is waiting for. */
  export: readonly string[];
  end: string;
  hour: number;
  rain: number;
}
export interface Frenzy {
  time: number;
  weapon: string;
  text: string;
  /** How many of what. */
  goal: number;
  what: 'cars' | 'gang' | 'lamps';
  at: string;
}
export interface Character {
  name: string;
  fem: boolean;
  about: string;
  type: string;
  shirt: string;
  hair: string;
}
/** Everything that is written and not reckoned. */
export interface Story {
  CHAPTERS: readonly Chapter[];
  CHARACTERS: readonly Character[];
  MISSION_LIST: readonly MissionDef[];
  FRENZIES: Readonly<Record<string, Frenzy>>;
  FARE_LINES: readonly string[];
  RUDE: readonly string[];
}

/**
 * Zeroes to copy from: newProgress spreads them, so that no two games count in the same object.
 */
const stats = {
  kills: 0,
  cops: 0,
  cars: 0,
  stolen: 0,
  missions: 0,
  fares: 0,
  crushed: 0,
  exported: 0,
  busted: 0,
  wasted: 0,
  frenzies: 0,
  time: 0,
  maxWanted: 0,
  spent: 0,
};
export interface Progress {
  char: number;
  chapter: number;
  score: number;
  /**
   * The score from which this chapter's earnings are reckoned. Spending lowers it too, so it can
   * fall below zero.
   */
  chapterStart: number;
  lives: number;
  /**
   * Stays from 1 to 9: a passed mission adds one, an arrest takes one away, a new chapter sets it
   * back to 1.
   */
  mult: number;
  done: string[];
  taken: string[];
  exported: string[];
  renamed: boolean;
  stats: typeof stats;
  /** Stashes that were found, and whom the gangs remember how well. */
  found: string[];
  grudges: Record<string, number>;
  /** All of this as it was when the chapter began; older records have none. */
  begun?: Omit<Progress, 'begun'>;
  /** Only in records: whoever comes back stands where he stood. */
  stand?: Stand;
}
/**
 * What is put back onto the player by returnTo. The fields up to cur carry the player's own names,
 * because they are assigned in one go; wanted and car are handled apart.
 */
interface Stand extends Spot {
  a: number;
  hp: number;
  armor: number;
  weapons: Record<string, number>;
  cur: string;
  wanted: number;
  car?: { mid: string; color: string; hp: number };
}
export interface GameOptions {
  seed?: number;
  density?: number;
}

/**
 * Seconds a message stays, by its kind. Kinds not listed get 3.5 in msg, unless the caller gives a
 * time.
 */
const lives: Readonly<Record<string, number>> = { big: 4, count: 0.9, story: 6, objective: 6 };

/** The rules: who calls, what it pays, and what is left of it. */
export class Game {
  /**
   * Unset until startChapter has run, so newGame or resume has to come before anything that
   * touches the world.
   */
  world!: World;
  readonly city: City;
  readonly story: Story;
  prog: Progress = newProgress(0);
  mission: Mission | null = null;
  objective = '';
  brief: { who: string; title: string; text: string; t: number } | null = null;
  /**
   * Seconds until a telephone may ring again, by phone id. An entry is deleted when its time is
   * up, so being in the map at all means silence.
   */
  readonly cooldown = new Map<string, number>();
  msgs: Message[] = [];
  mode: 'play' | 'wasted' | 'busted' | 'done' | 'over' = 'play';
  /** Seconds in this mode. */
  modeT = 0;
  /**
   * The fare count when the current mission began, so that fares driven since can be told by
   * subtraction.
   */
  faresBefore = 0;
  /** What was sold or offered in a garage that sells. */
  shop: Garage | null = null;
  /** Sounds that the rules ask for. */
  sounds: string[] = [];
  /**
   * Field initialisers run before the constructor's body, so city and story are not yet set when
   * the cab and the rampage are handed this game.
   */
  readonly cab = new Cab(this);
  readonly rampage = new Rampage(this);
  private options: GameOptions = {};
  /**
   * Whether the player has killed anybody since the chapter was started; chapterDone has a word of
   * thanks if not.
   */
  private hasKilled = false;

  constructor(city: City, story: Story) {
    this.city = city;
    this.story = story;
  }

  get chapter(): Chapter {
    return this.story.CHAPTERS[this.prog.chapter]!;
  }
  get fem(): boolean {
    return this.story.CHARACTERS[this.prog.char]?.fem ?? false;
  }

  // ── A new game, a new chapter ──

  newGame(char = 0, options: GameOptions = {}): void {
    this.prog = withBeginning(newProgress(char));
    this.startChapter(0, options);
  }

  /** Goes on from what was saved: after a finished chapter, with the next one. */
  resume(prog: Progress, options: GameOptions = {}): void {
    const { CHAPTERS, MISSION_LIST } = this.story;
    // A chapter counts as finished when the id of one of its finales is among the done missions.
    const isFinished = MISSION_LIST.some(
      ({ id, chapter, finale }) => finale && chapter === prog.chapter && prog.done.includes(id),
    );
    const hasNext = prog.chapter < CHAPTERS.length - 1;
    // Works on a copy, so the saved record is not changed by playing on. The stand is taken out,
    // since it would be stale inside the running progress.
    const { stand, ...rest } = structuredClone(prog);
    const isNext = isFinished && hasNext;
    this.prog = isNext ? nextProgress(rest) : rest;
    this.startChapter(this.prog.chapter, options);
    // Has to follow startChapter, which makes the world and its player. A stand from a finished
    // chapter is dropped, as the next one begins at its own place.
    if (stand && !isNext) this.returnTo(stand);
  }

  private returnTo({ car, wanted, ...stand }: Stand): void {
    const { world } = this;
    const { player } = world;
    // Sets position, angle, health, armour and weapons at once. A saved car is then spawned on the
    // same spot with its old colour and damage, and the player is put in it.
    Object.assign(player, stand);
    if (car) {
      const { x, y, a } = stand;
      const again = world.spawnCar(car.mid, x, y, a, { color: car.color });
      again.hp = car.hp;
      world.putIn(player, again, true);
    }
    if (wanted > 0) setWanted(world, wanted);
  }

  /**
   * Called without options it keeps those of the last start, so a restarted chapter has the same
   * seed and density.
   */
  startChapter(index: number, options: GameOptions = this.options): void {
    this.options = options;
    this.prog.chapter = Math.min(index, this.story.CHAPTERS.length - 1);
    const place = this.city.places[this.chapter.start]!;
    // Looks for ground near the starting place that can be walked on and is not roadway. If there
    // is none, the place itself has to do.
    const [x, y] = this.city.nearestPoint(
      place.x,
      place.y,
      (px, py) => this.city.walkable(px, py) && !this.isRoad(px, py),
      200,
    ) ?? [place.x, place.y];
    // Garages and props belong to the city, which is used again for each new world, so their state
    // from the last one must be cleared by hand.
    for (const garage of Object.values(this.city.garages)) Object.assign(garage, { busy: 0, inside: false, car: null });
    // Overnight somebody has put all lamps up again.
    for (const prop of this.city.props) if (prop.down) prop.down = false;
    this.world = new World(this.city, {
      seed: options.seed ?? 1 + index,
      spawn: { x, y },
      density: options.density ?? 1,
    });
    Object.assign(this, {
      mission: null,
      brief: null,
      objective: '',
      mode: 'play',
      modeT: 0,
      shop: null,
    });
    this.rampage.run = null;
    this.cab.run = null;
    this.hasKilled = false;
    // This is a moment on the old world's clock and would mean nothing on the new one.
    this.quarrelT = 0;
    this.msgs = [];
    this.cooldown.clear();
    this.dress(this.world.player);
    this.world.listeners.add((name, payload) => this.hear(name, payload));
    this.world.canTake = (pickup) => this.canTake(pickup);
    // countKill makes a gang hostile just at the third kill. A grudge of 3 or more brought along
    // from earlier would never pass that point again, so the new world is told here.
    for (const { id } of GANGS) if ((this.prog.grudges[id] ?? 0) >= 3) this.world.hostile.add(id);
    this.world.pickups.push(...pickupsOf(this.city, this.prog, this.story));
    this.updateGarages();
  }

  /** Everything is as it was on the chapter's first morning; what was counted about the person stays. */
  restartChapter(): void {
    const { prog } = this;
    const begun = prog.begun ?? this.guessBeginning();
    // The statistics are the running ones, not those of the snapshot. The result is snapshotted
    // again, so a chapter can be restarted any number of times.
    this.prog = withBeginning({ ...structuredClone(begun), lives: 4, mult: 1, stats: prog.stats });
    this.startChapter(this.prog.chapter);
  }

  /** For records that do not tell how their chapter began. */
  private guessBeginning(): Progress {
    const { prog, story } = this;
    // Spending can have pushed chapterStart below zero: a start of 100 and a bill of 400 leave
    // -300, which becomes 0 here.
    const score = Math.max(0, prog.chapterStart);
    const isOlder = (done: string) =>
      story.MISSION_LIST.some(({ id, chapter }) => id === done && chapter < prog.chapter);
    // Keeps just the missions of earlier chapters. Stashes found and grudges stay as they are,
    // since nothing tells when they were gathered.
    return { ...prog, score, chapterStart: score, exported: [], done: prog.done.filter(isOlder) };
  }

  private isRoad(x: number, y: number): boolean {
    const near = this.city.net.nearestWalk(x, y, 120);
    // Whatever is more than 12 from a footway, or has none in reach, is taken for roadway.
    return !near || near.d > 12;
  }

  private dress(player: Player): void {
    const character = this.story.CHARACTERS[this.prog.char]!;
    const { shirt, hair, fem, type } = character;
    // A type without an entry in PEDS, or with gaps in it, gets no hat, glasses or bag. All the
    // look's accessories are written each time, so nothing is left over from before.
    const { hat = null, glasses = false, bag = false } = PEDS[type] ?? {};
    Object.assign(player.look, {
      shirt,
      hair,
      fem,
      hat,
      glasses,
      bag,
      pants: '#2c3444',
      scarf: null,
      helmet: null,
      band: null,
      stripes: false,
    });
  }

  /** Where whoever leaves now goes on: after a finished chapter with the next one, after the last life with his anew. */
  leave(): Progress {
    // The restart sets the mode back to play, so the next test fails and the fresh chapter is what
    // gets saved.
    if (this.mode === 'over') this.restartChapter();
    const isNext = this.mode === 'done' && this.prog.chapter < this.story.CHAPTERS.length - 1;
    return isNext ? nextProgress(this.prog) : this.serialize();
  }

  /**
   * Gives a copy of the progress, with the player's stand added when play can be taken up from
   * there. Without a stand, resume begins at the chapter's start.
   */
  serialize(): Progress {
    const { prog, world, mode } = this;
    const { player, wanted } = world;
    const { car, hp, armor, weapons, cur } = player;
    // Behind a garage's gate, in a burning car or on the way to hospital nobody can begin.
    if (mode !== 'play' || player.dead || car?.parkedHold || car?.burning || car?.dead) return structuredClone(prog);
    const stand: Stand = {
      x: world.px,
      y: world.py,
      a: (car ?? player).a,
      hp,
      armor,
      weapons,
      cur,
      wanted: wanted.level,
    };
    if (car) stand.car = { mid: car.mid, color: car.color, hp: car.hp };
    // The clone also cuts the tie to the player's live weapons object.
    return structuredClone({ ...prog, stand });
  }

  // ── A step ──

  update(dt: number, input: Input): void {
    const { world, prog } = this;
    this.modeT += dt;
    prog.stats.time += dt;
    world.step(dt, input);
    for (const msg of this.msgs) msg.t += dt;
    this.msgs = this.msgs.filter(({ t, life }) => t < life);
    if (this.brief) {
      this.brief.t += dt;
      if (this.brief.t > 16) this.brief = null;
    }
    prog.stats.maxWanted = Math.max(prog.stats.maxWanted, world.wanted.level);
    if (this.mode !== 'play') {
      if (this.mode === 'wasted' || this.mode === 'busted') this.recover();
      return;
    }
    // Behind a closed gate nobody is taken by the sleeve, nor whoever has just been handed a rocket.
    if (world.player.car?.parkedHold || this.frenzy) world.held = 0;
    // Being held has to build up past 1.5 before it is an arrest.
    if (world.held > 1.5) {
      this.bust();
      return;
    }
    if (input.taxi) this.cab.toggle();
    this.light(input.fire);
    // Order matters here: updateSilence reads the ringing phones and cooldowns that updatePhones
    // has just brought up to date, and a mission begun at a phone gets its first update in the
    // same step.
    this.updatePhones(dt);
    this.updateSilence(dt);
    this.updateMission(dt);
    this.rampage.step(dt);
    this.cab.step(dt);
  }

  /** A fitted bomb gives four seconds. */
  private light(isFiring: boolean): void {
    const { car } = this.world.player;
    // Needs a bomb fitted by garageDone and no fuse already burning. Clearing the flag makes one
    // bomb good for one use.
    if (!isFiring || !car?.bomb || car.fuse > 0) return;
    car.bomb = false;
    car.fuse = 4;
    car.lastHit = this.world.player;
    this.msg('Четыре. Три. Дальше считай на улице.', 'big');
  }

  private updateMission(dt: number): void {
    const { mission } = this;
    if (!mission) return;
    mission.update(dt);
    // A loss goes before a success, should both fall into the same step.
    if (mission.lost) this.failMission(mission.lost);
    else if (mission.state === 'done') this.passMission();
  }

  // ── What is said ──

  msg(text: string, kind = 'info', time?: number): void {
    const shown = genderize(text, this.fem);
    if (kind === 'objective') this.objective = shown;
    this.msgs.push({ text: shown, kind, t: 0, life: time ?? lives[kind] ?? 3.5 });
    // At most eight wait at once; the ninth pushes out the oldest.
    if (this.msgs.length > 8) this.msgs.shift();
  }

  sfx(name: string): void {
    this.sounds.push(name);
  }

  /** Work counts as often as the multiplier says; what was found or sold counts `once`. */
  addScore(amount: number, x: number, y: number, once = false): number {
    // With a multiplier of 3, an amount of 10 makes 30 points, or 10 with `once`.
    const points = Math.round(amount * (once ? 1 : this.prog.mult));
    this.prog.score += points;
    this.world.say(`+${fmtMoney(points)}`, x, y, '#80e070');
    return points;
  }

  // ── Telephones and missions ──

  availableFor(phone: string): MissionDef | null {
    const { prog, chapter, story } = this;
    const isOpen = ({ id, chapter: index, phone: at, after = [], finale }: MissionDef) =>
      index === prog.chapter &&
      at === phone &&
      !prog.done.includes(id) &&
      after.every((one) => prog.done.includes(one)) &&
      (!finale || prog.score - prog.chapterStart >= chapter.target);
    return story.MISSION_LIST.find(isOpen) ?? null;
  }

  updatePhones(dt: number): void {
    const { cooldown, world, city } = this;
    // Cooldowns run on during missions and rampages, because this stands before the early return.
    // Deleting from a Map while walking through it is allowed.
    for (const [phone, left] of cooldown) {
      if (left - dt <= 0) cooldown.delete(phone);
      else cooldown.set(phone, left - dt);
    }
    // The set is built anew in each step, so a phone falls silent as soon as its mission is no
    // longer available.
    world.ringing.clear();
    if (this.mission || this.frenzy) return;
    for (const phone of Object.keys(this.chapter.phones))
      if (!cooldown.has(phone) && this.availableFor(phone)) world.ringing.add(phone);
    const { player } = world;
    // Answering takes somebody alive and on foot. Coming within 20 of a ringing phone is enough;
    // no key is pressed.
    if (player.car || player.dead || player.tram) return;
    for (const phone of world.ringing) {
      const { x, y } = city.places[phone]!;
      if (dist(x, y, player.x, player.y) >= 20) continue;
      this.startMission(this.availableFor(phone)!);
      // One call at a time: the other ringing phones must not start a second mission in the same
      // step.
      return;
    }
  }

  /** With no call left and too little money, the evening needs an idea. */
  private updateSilence(dt: number): void {
    const { mission, frenzy, taxi, world, cooldown } = this;
    // True once each finale of this chapter is done; then there is no main call left to save up
    // for.
    const isOver = this.story.MISSION_LIST.every(
      ({ id, chapter, finale }) => !finale || chapter !== this.prog.chapter || this.prog.done.includes(id),
    );
    const isSilent = !isOver && !mission && !frenzy && !taxi && !world.ringing.size && !cooldown.size;
    this.silence = isSilent ? this.silence + dt : 0;
    if (this.silence < 4) return;
    // The hint comes after 4 seconds of silence and, if nothing changes, again 54 seconds later.
    // Any call, mission, rampage, fare hunt or cooldown puts the count back to 0.
    this.silence = -50;
    this.msg(
      'Телефоны молчат. До главного звонка не хватает денег: бомби (T), вывози машины, ищи заначки.',
      'story',
      8,
    );
  }
  private silence = 0;

  /**
   * Ends any taxi work first, since the two do not run side by side. The brief and the fare count
   * are set before the Mission is made, because it is handed this game at once.
   */
  startMission(def: MissionDef): void {
    this.cab.stop(true);
    const who = this.chapter.phones[def.phone] ?? '';
    this.brief = { who, title: def.title, text: genderize(def.brief, this.fem), t: 0 };
    this.msg(`«${def.title}»`, 'title', 3);
    this.faresBefore = this.prog.stats.fares;
    this.mission = new Mission(this, def);
    this.sfx('phone');
  }

  passMission(): void {
    const { mission, prog, world } = this;
    if (!mission) return;
    mission.cleanup(true);
    this.mission = null;
    this.objective = '';
    const { def } = mission;
    prog.done.push(def.id);
    prog.stats.missions++;
    // Paid with the multiplier as it was, which rises just afterwards: a reward of 500 at ×2
    // brings 1000, and the message then shows ×3.
    const points = this.addScore(def.reward, world.px, world.py);
    prog.mult = Math.min(9, prog.mult + 1);
    this.msg('ЗАДАНИЕ ВЫПОЛНЕНО!', 'pass', 3.5);
    this.msg(`+${fmtMoney(points)} руб. Множитель ×${prog.mult}`, 'info', 4);
    this.sfx('pass');
    // Keeps this phone quiet for 6 seconds, or else the next call could be answered at once by
    // whoever is still standing there. A failure costs 12.
    this.cooldown.set(def.phone, 6);
    if (def.finale) this.chapterDone();
  }

  failMission(reason?: string): void {
    const { mission } = this;
    // Nothing happens without a mission, so recover can call this without asking.
    if (!mission) return;
    mission.cleanup(false);
    this.mission = null;
    this.objective = '';
    this.cooldown.set(mission.def.phone, 12);
    this.msg('ЗАДАНИЕ ПРОВАЛЕНО', 'fail', 3);
    if (reason) this.msg(reason, 'info', 4);
    this.msg('Не вышло. Иди домой, поешь.', 'story', 4);
    this.sfx('fail');
  }

  /**
   * The mode stops the rules in update from then on, while the world goes on moving until the
   * player leaves or stays.
   */
  chapterDone(): void {
    if (!this.hasKilled) this.msg('Соседка снизу просила передать спасибо. За весь район: все живы.', 'story', 7);
    this.mode = 'done';
    this.modeT = 0;
    this.world.god = true; // Nothing can happen any more to whoever has made it.
  }

  /** After the last chapter the city is still there. */
  stay(): void {
    this.mode = 'play';
    this.world.god = false;
  }

  // ── When it ends badly ──

  private bust(): void {
    this.mode = 'busted';
    this.modeT = 0;
    // Starts the hold from nothing, so it cannot lead straight to a second arrest after recover.
    this.world.held = 0;
    this.prog.stats.busted++;
    this.msg('ПРОЙДЁМТЕ', 'big');
    this.sfx('fail');
    this.world.emit('busted', {});
  }

  /**
   * Called in each step after death or arrest, and waits 3.4 seconds before it acts. The mission,
   * rampage and taxi end first. Death costs a life; an arrest costs one step of the multiplier,
   * never below 1.
   */
  private recover(): void {
    if (this.modeT < 3.4) return;
    const { prog, world, city } = this;
    const isDead = this.mode === 'wasted';
    const { player } = world;
    this.failMission(
      isDead
        ? 'Заказчик узнал, что ты в травмпункте. Заказчик огорчён, но здоров.'
        : 'Заказчик тебя не знает. Он вообще никого не знает.',
    );
    this.rampage.stop(false);
    this.cab.stop(true);
    if (isDead) prog.lives--;
    else prog.mult = Math.max(1, prog.mult - 1);
    // The last life ends it here, with the player left where he fell. leave then restarts the
    // chapter.
    if (prog.lives <= 0) {
      this.mode = 'over';
      return;
    }
    // Out of the seat before being moved, or the car would still count him as its driver.
    world.leaveSeat(player);
    const place = city.places[isDead ? 'hospital' : 'militia']!;
    const walk = city.net.nearestWalk(place.x, place.y)!;
    const { pts } = city.net.walkEdges[walk.edge]!;
    const way = walk.s / dist(pts[0]!, pts[1]!, pts[2]!, pts[3]!);
    const x = pts[0]! + (pts[2]! - pts[0]!) * way;
    const y = pts[1]! + (pts[3]! - pts[1]!) * way;
    Object.assign(player, {
      x,
      y,
      vx: 0,
      vy: 0,
      hp: player.maxHp,
      armor: 0,
      dead: false,
      deadT: 0,
      burn: 0,
      down: 0,
      hidden: false,
    });
    // Either way the weapons are gone and bare fists remain.
    Object.assign(player, { state: 'idle', tram: null, cur: 'fist', weapons: { fist: 1 } });
    setWanted(world, 0);
    world.wanted.heat = 0;
    this.mode = 'play';
    this.modeT = 0;
    this.msg(
      isDead
        ? `Зашили. Нитка казённая, верни. Осталось жизней: ${prog.lives}.`
        : 'Отпустили под честное слово. Оружие слову не верит и осталось там.',
      'story',
    );
  }

  // ── What the world tells ──

  private hear<Name extends keyof WorldEvents>(name: Name, payload: WorldEvents[Name]): void {
    this.mission?.onEvent(name, payload);
    const { prog, world } = this;
    const { player } = world;
    switch (name) {
      case 'wasted':
        this.mode = 'wasted';
        this.modeT = 0;
        prog.stats.wasted++;
        this.msg('ДОБЕГАЛ{СЯ|АСЬ}', 'big');
        break;
      case 'enter':
        prog.stats.stolen++;
        this.greet((payload as WorldEvents['enter']).car);
        break;
      case 'kill':
        this.countKill(payload as WorldEvents['kill']);
        break;
      case 'carDestroyed': {
        const { car, attacker } = payload as WorldEvents['carDestroyed'];
        if (attacker !== player) break;
        prog.stats.cars++;
        // During a rampage for cars a wreck counts towards the goal and brings no money. Otherwise
        // it pays 10 times the multiplier, except for tagged cars.
        if (this.frenzy?.def.what === 'cars') this.frenzy.n++;
        else if (!car.tag) this.addScore(10, car.x, car.y);
        break;
      }
      case 'wantedUp':
        this.sfx('wanted');
        this.msg(
          (payload as WorldEvents['wantedUp']).level === 1
            ? 'Потеряй милицию. Где взял{а}, там и потеряй.'
            : 'Милиция вспомнила твоё отчество.',
          'info',
        );
        break;
      case 'wantedDown':
        if ((payload as WorldEvents['wantedDown']).level === 0)
          this.msg('Милиция тебя больше не помнит. Ты её тоже.', 'info');
        break;
      case 'hoot': {
        const { car } = payload as WorldEvents['hoot'];
        // One car in three answers back, picked by its id, so the same car either does or does
        // not. It also has to be within 620 of the player.
        if (car.id % 3 === 0 && dist(car.x, car.y, world.px, world.py) < 620) this.quarrel(car);
        break;
      }
      case 'crash':
        this.quarrel((payload as WorldEvents['crash']).other);
        break;
      case 'garage':
        this.drivenIn(payload as WorldEvents['garage']);
        break;
      case 'garageDone':
        this.garageDone((payload as WorldEvents['garageDone']).g, (payload as WorldEvents['garageDone']).car);
        break;
      case 'pedBoard': {
        const { ped, car } = payload as WorldEvents['pedBoard'];
        // Somebody else boarding a car, or the right passenger boarding another car, is no fare.
        if (this.taxi && ped === this.taxi.hail && car === this.taxi.car) this.cab.board(ped);
        break;
      }
      case 'pickup':
        this.found((payload as WorldEvents['pickup']).pickup);
    }
  }

  /** Whoever was touched has an opinion. */
  private quarrel(other: Car): void {
    const { world, story } = this;
    if (world.time < this.quarrelT || !other.driver || other.driver.cop) return;
    this.quarrelT = world.time + 7;
    world.say(world.rng.pick(story.RUDE), other.x, other.y, '#ffffff');
  }
  /**
   * The world time before which nobody speaks up again; each remark sets it 7 seconds ahead.
   */
  private quarrelT = 0;

  private greet(car: Car): void {
    // The count has already gone up in hear, so the remark can come at the 1st, 5th and 9th car.
    // Parked and tagged cars are passed over.
    if (car.parked || car.tag || this.prog.stats.stolen % 4 !== 1) return;
    this.msg('Эта машина уже чья-то. Но не будем о грустном.', 'info');
  }

  private countKill({ victim, attacker }: WorldEvents['kill']): void {
    const { player } = this.world;
    // Only what the player did to others counts.
    if (attacker !== player || victim === player) return;
    const { prog, world } = this;
    prog.stats.kills++;
    this.hasKilled = true;
    if (victim.cop) prog.stats.cops++;
    if (!victim.gang) return;
    if (this.frenzy?.def.what === 'gang') this.frenzy.n++;
    const grudge = (prog.grudges[victim.gang] = (prog.grudges[victim.gang] ?? 0) + 1);
    // Strictly the third kill, so the gang's angry words come once and not with each further
    // victim.
    if (grudge !== 3) return;
    world.hostile.add(victim.gang);
    this.msg(GANGS.find(({ id }) => id === victim.gang)!.angry, 'story');
  }

  /**
   * Asked by the world before a pickup is taken, so that nothing is wasted: no first aid at full
   * health, no bribe when nobody is looking. A rampage has to be begun on foot and with no other
   * task running.
   */
  private canTake({ type }: Pickup): boolean {
    const { player } = this.world;
    if (type === 'health') return player.hp < player.maxHp;
    if (type === 'armor') return player.armor < 100;
    if (type === 'bribe') return this.world.wanted.level > 0;
    return type !== 'frenzy' || (!this.mission && !this.frenzy && !player.car);
  }

  private found({ id, type, x, y }: Pickup): void {
    this.sfx('pickup');
    // The key into FRENZIES comes after the first two characters of the pickup's id.
    if (type === 'frenzy') this.rampage.start(id.slice(2));
    if (type === 'life') this.prog.lives++;
    // Ids of an s and a digit are stashes. Just these are remembered in prog.found, which is saved
    // with the progress.
    if (!/^s\d/.test(id)) return;
    this.prog.found.push(id);
    if (type === 'money') this.addScore(250, x, y, true);
    this.msg(`Чужая заначка. Найдено: ${this.prog.found.length} из 40.`, 'info');
  }

  // ── Frenzies and the taxi ──

  get frenzy() {
    return this.rampage.run;
  }

  get taxi() {
    return this.cab.run;
  }

  // ── Garages ──

  updateGarages(): void {
    // During a rampage all garages are shut but those for deliveries; drivenIn turns away whoever
    // comes to a shut one.
    for (const garage of Object.values(this.city.garages)) if (garage.kind !== 'deliver') garage.open = !this.frenzy;
  }

  private drivenIn(event: WorldEvents['garage']) {
    const { g, car } = event;
    if (!g.open) return;
    // The mission is asked first and may claim the car, even in a garage that otherwise sells
    // something. A delivery garage does nothing without it.
    const answer = this.mission?.garage(event);
    if (answer) return this.garageMission(event, answer);
    if (g.kind === 'deliver') return;
    if (g.kind === 'arms') {
      this.shop = g;
      return;
    }
    if (g.kind === 'export') return this.exportCar(event);
    const price = g.kind === 'spray' ? 150 : 400;
    if (!this.spend(price)) return;
    Object.assign(g, { busy: g.kind === 'spray' ? 2.2 : 1.6, car });
    // Holds the car behind the gate until garageDone lets it go. Meanwhile there is no arrest, and
    // serialize saves no stand.
    car.parkedHold = true;
    this.sfx('garage');
  }

  spend(price: number): boolean {
    const { prog } = this;
    if (prog.score < price) {
      this.msg(`Нужно ${fmtMoney(price)} руб. Здесь не верят, но сочувствуют.`);
      return false;
    }
    prog.score -= price;
    // What was spent still counts as earned in this chapter.
    prog.chapterStart -= price;
    prog.stats.spent += price;
    return true;
  }

  private exportCar(event: WorldEvents['garage']): void {
    const { car } = event;
    const { prog, chapter } = this;
    // Each model on the chapter's list is bought once; a second one is refused like a wrong one.
    if (!chapter.export.includes(car.mid) || prog.exported.includes(car.mid)) {
      const left = chapter.export.filter((mid) => !prog.exported.includes(mid)).map((mid) => VEHICLES[mid]!.name);
      this.msg(
        left.length ? `Такую не просили. Просили: ${left.join(', ')}.` : 'Всё вывезли. Осталась стена, она прибита.',
        'story',
      );
      return;
    }
    prog.exported.push(car.mid);
    prog.stats.exported++;
    this.sfx('cash');
    this.garageMission(event, 'take');
    this.addScore(car.m.price, event.g.front.x, event.g.front.y, true);
    // Comparing lengths is enough, because exported takes in just listed models without repeats
    // and is emptied for each new chapter.
    const left = chapter.export.length - prog.exported.length;
    this.msg(
      left ? `Уедет далеко. В списке ещё ${left}.` : 'Список закрыт. Премия и открытка с видом на море.',
      'info',
    );
    if (!left) this.addScore(4000, event.g.front.x, event.g.front.y, true);
  }

  garageMission({ g, car }: WorldEvents['garage'], answer: string | undefined): void {
    if (answer !== 'take') return;
    const { world } = this;
    const { player } = world;
    // When the player cannot get out in the usual way, he is simply taken from the seat. He is
    // then set down in front of the garage.
    if (!world.exitCar(player)) world.leaveSeat(player);
    Object.assign(player, { x: g.front.x, y: g.front.y, vx: 0, vy: 0 });
    Object.assign(g, { busy: 1.2, car });
    car.persist = true;
    world.removeCar(car);
    this.sfx('garage');
  }

  garageDone(g: Garage, car: Car | null): void {
    if (!car || car.removed) return;
    car.parkedHold = false;
    const { world } = this;
    if (g.kind === 'spray') {
      const others = car.m.colors.filter((color) => color !== car.color);
      // A fresh coat has to differ from the old one. A model with a single colour borrows from
      // four others instead.
      car.color = world.rng.pick(car.m.colors.length > 1 ? others : ['#6a1422', '#1e4c5c', '#e6e2d6', '#3a6a4c']);
      Object.assign(car, { hp: car.maxHp, burning: false, burnT: 0 });
      setWanted(world, 0);
      this.msg('Как новенькая! Милиция тебя больше не ищет.');
    } else if (g.kind === 'bomb') {
      car.bomb = true;
      this.msg('Бомба установлена. Огонь (Ctrl) в машине — таймер на 4 секунды.');
      // Goes straight to the mission and not through the world's events, so no other listener
      // hears of it.
      this.mission?.onEvent('bombFitted', { car });
    }
  }

  // ── Where to go ──

  markers(): Marker[] {
    // The mission's marks come first, then the passenger's destination or, before he has boarded,
    // the passenger himself.
    const list: Marker[] = [...(this.mission?.markers() ?? [])];
    const { taxi, world, city } = this;
    if (taxi?.fare && taxi.dest) list.push({ x: taxi.dest.x, y: taxi.dest.y, r: 50, color: '#40ff60' });
    else if (taxi?.hail && !taxi.hail.dead)
      list.push({ x: taxi.hail.x, y: taxi.hail.y, ground: false, color: '#40ff60' });
    if (this.mission || this.frenzy || !world.ringing.size) return list;
    const away = (id: string) => dist(city.places[id]!.x, city.places[id]!.y, world.px, world.py);
    // Of several ringing phones just the nearest is shown, measured from the player's position.
    const [nearest] = [...world.ringing].sort((one, other) => away(one) - away(other));
    const { x, y } = city.places[nearest!]!;
    return [...list, { x, y, ground: false, color: '#ffe040', phone: true }];
  }
}

export const newProgress = (char: number): Progress => ({
  char,
  chapter: 0,
  score: 0,
  chapterStart: 0,
  lives: 4,
  mult: 1,
  done: [],
  taken: [],
  exported: [],
  renamed: false,
  stats: { ...stats },
  found: [],
  grudges: {},
});

/**
 * Drops the older snapshot first, or each would carry the one before it and the record would grow
 * with every chapter. The clone keeps later pushes to done or found out of the beginning.
 */
const withBeginning = ({ begun, ...prog }: Progress): Progress => ({ ...prog, begun: structuredClone(prog) });

/** The same person at the beginning of the next chapter. */
export const nextProgress = (prog: Progress): Progress =>
  withBeginning({
    ...structuredClone(prog),
    chapter: prog.chapter + 1,
    chapterStart: prog.score,
    mult: 1,
    lives: prog.lives + 1,
    exported: [],
  });
