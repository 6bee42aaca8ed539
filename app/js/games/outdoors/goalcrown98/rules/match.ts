/*
 * Holds one football match and moves it on step by step. step() lets the minds decide, moves the
 * players and then the ball, asks the referee, and at last looks at the clock; the rules for each
 * of these live in their own modules and change the Match they are given. `state` rules it all:
 * halftime, shootout and finished stop the play, and the caller must then call startHalf, or step
 * the shootout and call finishMatch. Chance in play comes from `rng`, which makes seeded matches
 * repeatable.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import { type Ball, newBall } from './ball.ts';
import { coach } from './coach.ts';
import { Commentator } from './commentator.ts';
import { rollBall } from './flight.ts';
import { stepMinds } from './minds.ts';
import { ahead, clamp, distance, otherSide, PITCH_HALF_H, PITCH_HALF_W, type Place, type Side } from './pitch.ts';
import { crossLob, passTo, shoot, tackle } from './play.ts';
import { movePlayer, type Player, playersOf } from './players.ts';
import { judge, kickOff, type Restart, stepRestart } from './referee.ts';
import { PenaltyShootout } from './shootout.ts';
import { FORMATIONS, formationOf, getTacticalBonus, MENTALITIES, mentalityOf, type TacticalBonus } from './tactics.ts';
import { type Team, teamOf, type Weather, weatherOf } from './teams.ts';

/**
 * Only the teams are needed. Unknown formations and mentalities fall back to 4-4-2 and balanced,
 * and startMinute is a shown minute, not seconds.
 */
export interface MatchOptions {
  homeTeam: string;
  awayTeam: string;
  homeFormation?: string;
  awayFormation?: string;
  homeMentality?: string;
  awayMentality?: string;
  stadium?: string;
  weather?: string;
  /** Seconds of play in a half. */
  halfDuration?: number;
  goldenGoal?: boolean;
  initialHomeScore?: number;
  initialAwayScore?: number;
  startMinute?: number;
  startHalf?: number;
  /**
   * When this is left out, goldenGoal decides whether a drawn match goes on after the second half.
   */
  allowExtraTime?: boolean;
  /** The side whose goalkeeper looks into the sun. */
  dazzled?: Side;
  /** Players who are missing from the beginning, by side. */
  missing?: Partial<Record<Side, number>>;
  /** How much the other side's wits are worth: 1 is like ours. */
  level?: number;
  /** Nobody steers the home side either. */
  isWatched?: boolean;
  random?: Random;
}

export interface MatchEvent {
  type: string;
  /** The minute that was shown. */
  time: number;
  text?: string;
  team?: Side;
  player?: string;
  [field: string]: unknown;
}

/** What whoever plays wants in this step. */
export interface Wish {
  x: number;
  y: number;
  isSprinting?: boolean;
}

export type MatchState = 'play' | 'restart' | 'goal' | 'halftime' | 'shootout' | 'finished';
export type MatchSound = 'kick' | 'whistle' | 'end' | 'goal' | 'sigh' | 'post' | 'save' | 'tackle' | 'clap' | 'boo';

const still: Wish = { x: 0, y: 0 };
const mostEvents = 40;

/** Football: eleven a side, a ball, and a plan that decides as much as fingers do. */
export class Match {
  readonly options: MatchOptions;
  readonly homeTeamId: string;
  readonly awayTeamId: string;
  readonly homeTeam: Team;
  readonly awayTeam: Team;
  homeFormation: string;
  awayFormation: string;
  homeMentality: string;
  awayMentality: string;
  readonly players: Player[];
  readonly ball: Ball = newBall();
  lastTouchTeam: Side = 'home';
  lastTouchPlayer: Player | undefined;
  controlledPlayer: Player | undefined;
  half: number;
  /**
   * Seconds played in the present half, not in the match; startHalf sets it back to 0, and
   * getDisplayMinute turns it into the minute shown.
   */
  clock: number;
  readonly halfDuration: number;
  readonly extraHalfDuration: number;
  readonly score: Record<Side, number>;
  state: MatchState = 'restart';
  shootout: PenaltyShootout | undefined;
  winner: Side | 'draw' | undefined;
  readonly rng: Random;
  events: MatchEvent[] = [];
  commentary = '';
  commentaryTimer = 0;
  readonly shotCharge = { active: false, power: 0 };
  readonly weather: Weather;
  readonly commentator: Commentator;
  /** The ball lies still, and one side brings it back into play. */
  restart: Restart | undefined;
  /** Where a wardrobe stands, for whoever knows the word. */
  wardrobe: Place | undefined;
  /** What could be heard since the last step. */
  sounds: { name: MatchSound; level: number }[] = [];
  /** Seconds in this state. */
  since = 0;
  /**
   * Kept for the modules that move the controlled player; each step replaces it, and a step
   * without one means standing still.
   */
  wish: Wish = still;
  /** When the user's player was changed last. */
  switched = 0;
  readonly stats: Record<Side, { shots: number; saves: number; fouls: number; corners: number; held: number }>;
  bonus!: Record<Side, TacticalBonus>;

  constructor(options: MatchOptions) {
    const { homeTeam, awayTeam, random = Math.random, halfDuration = 150, startHalf = 1, startMinute = 0 } = options;
    this.options = options;
    this.homeTeamId = homeTeam;
    this.awayTeamId = awayTeam;
    this.homeTeam = teamOf(homeTeam);
    this.awayTeam = teamOf(awayTeam);
    this.homeFormation = formationIn(options.homeFormation);
    this.awayFormation = formationIn(options.awayFormation);
    this.homeMentality = mentalityIn(options.homeMentality);
    this.awayMentality = mentalityIn(options.awayMentality);
    this.rng = random;
    this.weather = weatherOf(options.weather ?? 'clear');
    this.halfDuration = halfDuration;
    this.extraHalfDuration = halfDuration / 3;
    this.half = startHalf;
    // Turns the shown minute into seconds of its half: minute 80 of the second half with 150
    // seconds gives (80 − 45) / 45 × 150 = 116.7. Extra halves are 15 minutes long in a third of
    // the time.
    const [from, length] = startHalf > 2 ? [startHalf === 3 ? 90 : 105, 15] : [startHalf === 2 ? 45 : 0, 45];
    const duration = startHalf > 2 ? this.extraHalfDuration : halfDuration;
    this.clock = clamp(((startMinute - from) / length) * duration, 0, duration);
    this.score = { home: options.initialHomeScore ?? 0, away: options.initialAwayScore ?? 0 };
    const none = () => ({ shots: 0, saves: 0, fouls: 0, corners: 0, held: 0 });
    this.stats = { home: none(), away: none() };
    this.players = [...playersOf('home', this.homeTeam), ...playersOf('away', this.awayTeam)];
    // One draw of the match seeds his own stream, so his lines too follow from the match's seed.
    this.commentator = new Commentator(mulberry32(Math.floor(random() * 2 ** 31)));
    // Placing gives the players their roles, so it has to come before the search for missing men
    // and for the forward.
    this.place('home', this.homeFormation);
    this.place('away', this.awayFormation);
    for (const side of ['home', 'away'] as const) {
      const absent = this.players.filter(({ team, role }) => team === side && role !== 'GK');
      for (const player of absent.slice(0, options.missing?.[side] ?? 0)) player.sentOff = true;
    }
    // The bonus is empty until here, and the play that kickOff begins counts on it.
    this.reckonBonus();
    this.controlledPlayer = this.players.find(({ team, role }) => team === 'home' && role === 'FW');
    kickOff(this, this.rng() < 0.5 ? 'home' : 'away');
    this.tell('start');
  }

  // ── Tactics ──

  private place(side: Side, id: string): void {
    const { slots } = formationOf(id);
    const sign = ahead(side);
    this.players
      .filter(({ team }) => team === side)
      .forEach((player, at) => {
        // Should a formation have too few slots, the players left over share the last one.
        const slot = slots[at] ?? slots.at(-1)!;
        Object.assign(player, { role: slot.role, baseX: slot.x, baseY: slot.y });
        // Both axes take the sign, which turns the drawing by half a circle: a slot at (−0.5, 0.3)
        // puts an away player at (0.5, −0.3) of the half sizes, so his left stays his left.
        player.homeX = slot.x * PITCH_HALF_W * sign;
        player.homeY = slot.y * PITCH_HALF_H * sign;
      });
  }

  private reckonBonus(): void {
    // Each side's bonus depends on the other's formation as well, so both are reckoned again after
    // a change to either.
    this.bonus = {
      home: getTacticalBonus(this.homeFormation, this.awayFormation, this.homeMentality),
      away: getTacticalBonus(this.awayFormation, this.homeFormation, this.awayMentality),
    };
  }

  setFormation(teamKey: Side, formationId: string): void {
    // Unknown names are ignored and the old formation stays. The players keep running from where
    // they are; their places in the drawing change, not their positions.
    if (!Object.hasOwn(FORMATIONS, formationId)) return;
    this[`${teamKey}Formation`] = formationId;
    this.place(teamKey, formationId);
    this.reckonBonus();
  }

  setMentality(teamKey: Side, mentalityId: string): void {
    if (!Object.hasOwn(MENTALITIES, mentalityId)) return;
    this[`${teamKey}Mentality`] = mentalityId;
    this.reckonBonus();
    const text = `${this[`${teamKey}Team`].name}: тактика «${mentalityOf(mentalityId).name}»`;
    this.pushEvent('tactics', { team: teamKey, mentality: mentalityId, text });
  }

  // ── What is told ──

  pushEvent(type: string, payload: Partial<MatchEvent> = {}): MatchEvent {
    // type and time come after the payload, so a payload cannot replace them.
    const event: MatchEvent = { ...payload, type, time: this.getDisplayMinute() };
    this.events.push(event);
    if (this.events.length > mostEvents) this.events.shift();
    // An event without a text leaves the present line and its time alone.
    if (event.text) this.say(event.text, 3.5);
    return event;
  }

  say(text: string, seconds: number): void {
    this.commentary = text;
    this.commentaryTimer = seconds;
  }

  /** The commentator finds something to say, unless he is still busy with what mattered more. */
  tell(subject: Parameters<Commentator['find']>[0], player?: Player): void {
    if (this.commentaryTimer > 1.2 && subject === 'idle') return;
    const names = { player: player?.name, team: player && this[`${player.team}Team`].name, match: this };
    const line = this.commentator.find(subject, names);
    // Longer lines stay longer: 44 characters give 2.4 + 2 = 4.4 seconds.
    if (line) this.say(line, 2.4 + line.length / 22);
  }

  sound(name: MatchSound, level = 1): void {
    this.sounds.push({ name, level });
  }

  getDisplayMinute(): number {
    const { half, clock } = this;
    // Minutes before this half, its length, and the last minute it may show, so added time never
    // counts into the next half.
    const [before, length, most] = ([
      [0, 45, 45],
      [45, 45, 90],
      [90, 15, 105],
      [105, 15, 120],
    ][half - 1] ?? [0, 45, 45]) as [number, number, number];
    const duration = half > 2 ? this.extraHalfDuration : this.halfDuration;
    // The minute being played is shown, not those gone by: 75 of 150 seconds in the first half
    // give floor(22.5) + 1 = 23.
    return Math.min(most, before + Math.floor((length * clock) / duration) + 1);
  }

  // ── The ball and who has it ──

  givePossession(player: Player | undefined): void {
    // Giving the ball to nobody or to a man who is off does nothing, and the former owner keeps
    // it.
    if (!player || player.sentOff) return;
    const { ball } = this;
    ball.owner = player;
    // Height and spin end here and the ball takes his speed; rollBall draws it to his feet in the
    // following steps.
    Object.assign(ball, { z: 0, vz: 0, vx: player.vx, vy: player.vy, spinX: 0, spinY: 0 });
    this.touch(player);
    player.held = 0;
    // Whoever of the home side gets the ball becomes the user's player.
    if (player.team === 'home') this.control(player);
  }

  touch(player: Player): void {
    this.lastTouchTeam = player.team;
    this.lastTouchPlayer = player;
  }

  control(player: Player): void {
    // Only a real change restarts this count, because followBall uses it to hold back from
    // changing again too soon.
    if (this.controlledPlayer !== player) this.switched = 0;
    this.controlledPlayer = player;
  }

  /**
   * Answers false without a carrier, during a restart, or while his last feint still lasts, and
   * then costs nothing.
   */
  skillMove(_dirX: number, dirY: number): boolean {
    const carrier = this.ball.owner;
    if (!carrier || carrier.evadeTimer > 0 || this.restart) return false;
    carrier.evadeTimer = 0.55;
    // The push goes at a right angle to his run: facing (0.6, 0.8) he is thrown along (−0.8, 0.6).
    // If he runs straight along the pitch the first part would be 0, so he also gains ground.
    const aside = -carrier.dirY || ahead(carrier.team);
    const along = carrier.dirX || dirY || 1;
    const length = Math.hypot(aside, along);
    carrier.vx += (95 * aside) / length;
    carrier.vy += (95 * along) / length;
    carrier.stamina = Math.max(5, carrier.stamina - 4);
    this.pushEvent('skill', { team: carrier.team, player: carrier.name });
    this.tell('feint', carrier);
    return true;
  }

  private outfield(side: Side): Player[] {
    return this.players.filter(({ team, role, sentOff }) => team === side && role !== 'GK' && !sentOff);
  }

  switchPlayer(): boolean {
    const { ball } = this;
    const near = this.outfield('home').sort((a, b) => distance(a, ball) - distance(b, ball));
    const [first, second] = near;
    if (!first) return false;
    // A repeated press goes to the second nearest, and the next one back again, as long as nobody
    // has moved much.
    this.control(first === this.controlledPlayer && second ? second : first);
    return true;
  }

  findNearestTeammateToPoint(teamKey: Side, x: number, y: number, exclude?: Player): Player | undefined {
    let best: Player | undefined;
    let least = Number.POSITIVE_INFINITY;
    for (const player of this.players) {
      if (player.team !== teamKey || player.role === 'GK' || player.sentOff || player === exclude) continue;
      const far = Math.hypot(player.x - x, player.y - y);
      if (far < least) [best, least] = [player, far];
    }
    return best;
  }

  // ── What the user does ──

  private get ownCarrier(): Player | undefined {
    // The user can shoot and pass only with the player he steers; if the ball is with anybody
    // else, those actions answer false.
    const { owner } = this.ball;
    return owner && owner === this.controlledPlayer ? owner : undefined;
  }

  chargeShot(): boolean {
    if (!this.ownCarrier) return false;
    // A charge that has begun is left as it is, so calling this in each step while a key is held
    // does not set the power back.
    if (!this.shotCharge.active) Object.assign(this.shotCharge, { active: true, power: 0.1 });
    return true;
  }

  releaseShot(dirX: number, dirY: number, aimY: number): boolean {
    const { shotCharge, ownCarrier } = this;
    if (!shotCharge.active) return false;
    // Ended before the carrier is looked at, so a charge does not outlive a ball that was lost.
    shotCharge.active = false;
    if (!ownCarrier) return false;
    shoot(this, ownCarrier, { power: shotCharge.power, dirX, dirY, aimY });
    return true;
  }

  pass(dirX: number, dirY: number): boolean {
    return !!this.ownCarrier && passTo(this, this.ownCarrier, dirX, dirY);
  }

  lob(dirX: number, dirY: number): boolean {
    return !!this.ownCarrier && crossLob(this, this.ownCarrier, dirX, dirY);
  }

  tackle(): boolean {
    const { controlledPlayer: player } = this;
    // A loose ball may be gone in for too; only when the home side has it is there nothing to
    // tackle.
    return !!player && this.ball.owner?.team !== 'home' && tackle(this, player, true);
  }

  // ── Time ──

  step(seconds: number, wish: Wish = still): void {
    // What sounded lasts until the next step, so whoever plays the sounds must take them between
    // two steps.
    this.sounds.length = 0;
    this.wish = wish;
    this.since += seconds;
    this.switched += seconds;
    this.commentaryTimer = Math.max(0, this.commentaryTimer - seconds);
    if (this.state === 'halftime' || this.state === 'shootout' || this.state === 'finished') return;
    if (this.shotCharge.active) {
      // From 0.1 it takes (1 − 0.1) / 1.25 = 0.72 seconds to full power, and it stays there until
      // released.
      this.shotCharge.power = Math.min(1, this.shotCharge.power + seconds * 1.25);
      if (!this.ownCarrier) this.shotCharge.active = false;
    }
    // The clock stands while a goal is celebrated, but it runs on through restarts.
    if (this.state !== 'goal') this.clock += seconds;
    stepMinds(this, seconds);
    // Players move before the ball, so an owned ball is drawn towards where its owner stands now
    // and not where he stood.
    for (const player of this.players) if (!player.sentOff) movePlayer(this, player, seconds);
    if (this.state === 'goal') {
      rollBall(this, seconds);
      // The ball goes on rolling in the net for 3.4 seconds before the next kick-off.
      if (this.since > 3.4) this.afterGoal();
      return;
    }
    if (this.restart) stepRestart(this, seconds);
    else {
      rollBall(this, seconds);
      judge(this);
      this.followBall();
    }
    const { owner } = this.ball;
    if (owner) this.stats[owner.team].held += seconds;
    // True once each time the clock passes a multiple of four seconds, whatever the length of a
    // step, so the benches do not reconsider in each one.
    if (Math.floor(this.clock / 4) !== Math.floor((this.clock - seconds) / 4)) {
      coach(this, 'away');
      if (this.options.isWatched) coach(this, 'home');
    }
    // Once the last line has run out, a remark comes with a chance of 0.42 a second, so after some
    // 2.4 seconds on average.
    if (this.commentaryTimer === 0 && this.rng() < seconds * 0.42) this.tell('idle', owner);
    this.whistleForTime();
  }

  /** The user gets whoever can do something about the ball, but not in the middle of a chase of his own. */
  private followBall(): void {
    const { ball, controlledPlayer: current } = this;
    if (ball.owner?.team === 'home' || this.options.isWatched) return;
    // A pass on its way to a home player hands him to the user before it arrives, so he can run to
    // meet it.
    if (ball.receiver?.team === 'home') {
      this.control(ball.receiver);
      return;
    }
    // Looks 0.3 seconds ahead of the ball and 16 units nearer to the home goal, which favours
    // somebody standing behind it.
    const next = this.findNearestTeammateToPoint('home', ball.x + ball.vx * 0.3 - 16, ball.y + ball.vy * 0.3);
    if (!next || next === current) return;
    // If there is nobody to steer, or he was sent off, the gain is made large enough that the
    // change surely happens.
    const gain = current && !current.sentOff ? distance(current, ball) - distance(next, ball) : 999;
    // The other must be more than 48 units nearer, or 150 within 0.8 seconds of the last change;
    // otherwise control would flicker between two who are equally near.
    if (gain > (this.switched < 0.8 ? 150 : 48)) this.control(next);
  }

  private afterGoal(): void {
    // In extra time of a golden goal match the first goal ends it; in the first two halves play
    // goes on, and the side that let it in kicks off.
    if (this.options.goldenGoal && this.half > 2) this.finishMatch();
    else kickOff(this, otherSide(this.scorers));
  }
  /** Who scored last. */
  scorers: Side = 'home';

  private whistleForTime(): void {
    const duration = this.half > 2 ? this.extraHalfDuration : this.halfDuration;
    // With a half of 150 seconds the whistle comes at 150 in open play, by 159 if the ball is near
    // a goal, and by 165 if play is held up by a restart.
    if (this.clock < duration || this.state !== 'play') {
      if (this.clock < duration * 1.1) return;
    }
    const { ball } = this;
    // Nobody whistles while somebody is about to shoot.
    const isHot = Math.abs(ball.x) > PITCH_HALF_W - 170 && !this.restart;
    if (isHot && this.clock < duration * 1.06) return;
    this.endHalf();
  }

  private endHalf(): void {
    this.restart = undefined;
    this.shotCharge.active = false;
    this.sound('end');
    const { home, away } = this.score;
    const isDrawn = home === away;
    const hasMore = this.options.allowExtraTime ?? this.options.goldenGoal ?? false;
    // The first and third halves have another after them in any case; the second only when it is
    // drawn and extra time is allowed.
    if (this.half === 1 || this.half === 3 || (this.half === 2 && isDrawn && hasMore)) {
      this.state = 'halftime';
      this.since = 0;
      this.tell(this.half === 1 ? 'half' : 'extra');
    } else if (this.half === 4 && isDrawn) this.startPenaltyShootout();
    else this.finishMatch();
  }

  /** After the break. */
  startHalf(): void {
    // Outside the break this does nothing, so a repeated call cannot skip a half.
    if (this.state !== 'halftime') return;
    this.half++;
    this.clock = 0;
    // The long break gives back 30 and the ones around extra time 15, never above 100; men who are
    // off are included.
    for (const player of this.players) player.stamina = Math.min(100, player.stamina + (this.half === 2 ? 30 : 15));
    // Home begins the third half, away the second and fourth; who begins the match itself was
    // drawn in the constructor.
    kickOff(this, this.half % 2 ? 'home' : 'away');
  }

  startPenaltyShootout(): void {
    this.state = 'shootout';
    this.since = 0;
    // From here step() only counts time; the caller steps the shootout and calls finishMatch when
    // it is over.
    this.shootout = new PenaltyShootout(this.homeTeamId, this.awayTeamId, this.rng);
    const text = '120 минут позади! Судьбу матча решит послематчевая серия пенальти!';
    this.pushEvent('shootout_start', { text });
  }

  finishMatch(): void {
    this.state = 'finished';
    this.since = 0;
    const { home, away } = this.score;
    // Goals decide first, and penalties only when those are level: 1 : 1 with a shootout won by
    // the guests gives away, without one a draw. The score itself stays 1 : 1.
    this.winner = home > away ? 'home' : away > home ? 'away' : (this.shootout?.winner ?? 'draw');
    const text = `Финальный свисток! ${this.homeTeam.name} ${home} : ${away} ${this.awayTeam.name}!`;
    this.pushEvent('fulltime', { winner: this.winner, text });
  }
}

/**
 * A missing name and an unknown one both become 4-4-2, so a stale setting cannot stop a match from
 * beginning.
 */
const formationIn = (id = '4-4-2') => (Object.hasOwn(FORMATIONS, id) ? id : '4-4-2');
const mentalityIn = (id = 'balanced') => (Object.hasOwn(MENTALITIES, id) ? id : 'balanced');
