/*
 * Runs a one-on-one fighting game for one player against a computer rival, or two on a shared pad,
 * from the title screen to the ending. Presses arrive through onButtonPress and start blows at
 * once, while step, called once per frame, reads what is held and moves fighters, shots, effects
 * and timers. Two layers of state steer it: the mode picks the screen, and within play the phase
 * takes a round from ready through fight to its end. Blows and shots both do their damage through
 * hurt, which acts in the fight phase alone. Health, score, wins and poses live on the class,
 * where the painter and the computer's mind read them.
 */
import type { Random } from '../../../../lib/random.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import {
  flag,
  list,
  number,
  oneOf,
  putState,
  record,
  type Shape,
  takeState,
  whole,
  wholeRecord,
  word,
} from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { blowOf, directionOf, leanOf, type Side, strikerOf } from './duel.ts';
import { type FighterDef, fighters, type Special } from './fighters.ts';
import { stepMind } from './mind.ts';
import { type Blow, blows, type Wish, wishOf } from './moves.ts';
import { drawFighter, paintBladeclash } from './painter.ts';

/**
 * One side's body and state. The pose is more than a picture: it decides whether the fighter may
 * act, and when it is also a key of blows it is the attack in progress. The poseTimer counts down
 * to a return to idle, and 0 means the pose has no set end. Smaller y is higher on the screen.
 */
export interface Fighter {
  x: number;
  y: number;
  vx: number;
  vy: number;
  health: number;
  pose: string;
  poseTimer: number;
  /** Steps for which it is frozen. */
  freeze: number;
  /** Matches won. */
  wins: number;
  /** The blow in progress has landed already. */
  landed: boolean;
  /** Blows taken in a row: the third throws it down. */
  hits: number;
  /** Steps for which it cannot be hit, after it was thrown down. */
  safe: number;
}
/**
 * A special in flight. The timer counts up, and stepProjectiles removes the shot at 130 steps or
 * once it leaves the field; a hit sets the timer to 999 to have it removed in the same step.
 */
export interface Projectile {
  kind: Special;
  x: number;
  y: number;
  vx: number;
  fromPlayer: boolean;
  timer: number;
}

/**
 * The screens. The phase matters for the course of play only in 'play'; phaseTimer is shared, so
 * 'versus', 'lost' and 'ending' measure their waiting time with it too.
 */
const modes = ['title', 'select', 'versus', 'play', 'pause', 'lost', 'ending'] as const;
/**
 * A round goes from ready to fight, then to down if the match goes on. A match point won by
 * emptying the loser's health may pass through finish before end; one won on the clock goes
 * straight to end.
 */
const phases = ['ready', 'fight', 'down', 'finish', 'end'] as const;
const secret: readonly PadKey[] = ['x', 'left', 'y', 'right', 'z', 'left', 'x', 'y'];
/** The finishing move: two steps back, one forward, and a blow. */
const finishCode = 'away,away,towards,blow';

/**
 * The y of a fighter who stands. Being in the air is tested as y < floor, so landing must set y to
 * exactly this value, which the Math.min in stepFighter does.
 */
const floor = 118;
/**
 * Limits for a fighter's x, which is not his middle: shots, blood and smoke reckon from x + 28.
 */
const bounds = { left: 4, right: 196 };
const fighterShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  health: whole(0, 100),
  pose: word,
  poseTimer: number,
  freeze: number,
  wins: whole(0, 99),
  landed: flag,
  hits: number,
  safe: number,
};
/**
 * Keys must match the property names of the class, because takeState and putState are given the
 * instance together with this shape. What is not listed here is not saved; restoreState empties
 * the effects and the key history itself. Rounds go no higher than 2, since the second round won
 * decides the match.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  phase: oneOf(...phases),
  phaseTimer: number,
  cheatUnlocked: flag,
  oneButtonFinish: flag,
  fighterIndex: whole(0, fighters.length - 1),
  players: whole(1, 2),
  rivalIndex: whole(0, fighters.length - 1),
  duels: list(whole(0, 99), 2),
  round: whole(1, 99),
  rounds: list(whole(0, 2), 2),
  score: number,
  clock: number,
  finished: flag,
  shoutTimer: number,
  comboCount: number,
  comboTimer: number,
  player: record(fighterShape),
  opponent: record(fighterShape),
  projectiles: list(
    wholeRecord({
      kind: oneOf('harpoon', 'ice', 'net', 'shadow', 'hammer'),
      x: number,
      y: number,
      vx: number,
      fromPlayer: flag,
      timer: number,
    }),
  ),
};

/** What is held while a fighter stands on his feet. */
export type Held = Pick<Pad, 'up' | 'down' | 'c'>;

/**
 * The body for a new round. Only the wins are carried over, and everything else starts afresh, so
 * freezes, streaks and poses cannot leak from one round into the next.
 */
const newFighter = (x: number, wins: number): Fighter => ({
  x,
  y: floor,
  vx: 0,
  vy: 0,
  health: 100,
  pose: 'idle',
  poseTimer: 0,
  freeze: 0,
  wins,
  landed: false,
  hits: 0,
  safe: 0,
});

export class BladeClash implements Cartridge {
  readonly id = 'bladeclash';
  readonly sys = 'korvo';
  mode: (typeof modes)[number] = 'title';
  phase: (typeof phases)[number] = 'ready';
  phaseTimer = 0;
  cheatUnlocked = false;
  oneButtonFinish = false;
  inputHistory: PadKey[] = [];
  players = 1;
  /** Whom the second player has chosen, and who of the two chooses now. */
  rivalIndex = 1;
  /**
   * Side 0 is the player and side 1 the opponent, here as in rounds, duels and sideOf.
   */
  chooser: Side = 0;
  /** Matches won against each other. */
  duels = [0, 0];
  fighterIndex = 0;
  round = 1;
  /** Rounds won in this match: player, opponent. */
  rounds = [0, 0];
  score = 0;
  clock = 99;
  frame = 0;
  /** The finishing move was triggered. */
  finished = false;
  shoutTimer = 0;
  comboCount = 0;
  comboTimer = 0;
  fx: Particle[] = [];
  projectiles: Projectile[] = [];
  player: Fighter = newFighter(60, 0);
  opponent: Fighter = newFighter(166, 0);
  /** What the winner has pressed since he may finish. */
  private finishing: string[] = [];
  /** After this match the player has bowed to the referee, who likes that. */
  private bowed = false;
  /** The player's last blows that landed. */
  habit: string[] = [];
  private readonly sound: CartridgeSound | null;
  readonly random: Random;

  /**
   * Without a sound every effect is silently skipped by the optional calls. Passing in a random
   * source makes blood and shouts repeatable.
   */
  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'ending') return 'ending';
    if (this.mode === 'title' || this.mode === 'select') return undefined;
    // The music changes with the number of matches won: an even count plays 'fight', an odd one
    // 'night'.
    return this.phase === 'finish' ? 'finish' : this.player.wins % 2 ? 'night' : 'fight';
  }

  reset(): void {
    this.mode = 'title';
    this.cheatUnlocked = false;
    this.oneButtonFinish = false;
    this.inputHistory = [];
    this.players = 1;
    this.rivalIndex = 1;
    this.chooser = 0;
    this.duels = [0, 0];
    this.fighterIndex = 0;
    this.score = 0;
    this.frame = 0;
    this.comboCount = 0;
    this.comboTimer = 0;
    this.player = newFighter(60, 0);
    this.initMatch();
  }

  /** A new match: the player's victories so far stay with him. */
  initMatch(): void {
    this.round = 1;
    this.rounds = [0, 0];
    this.habit = [];
    this.bowed = false;
    this.startRound();
    // This comes after startRound, which copies the old opponent's wins into the new one.
    this.opponent.wins = 0;
  }

  private startRound(): void {
    this.finished = false;
    this.shoutTimer = 0;
    this.fx = [];
    this.projectiles = [];
    // Both fighters become new objects here. Code elsewhere tells the sides apart by identity, as
    // in fighter === this.player, so a reference must not be kept from one round to the next.
    this.player = newFighter(60, this.player.wins);
    this.opponent = newFighter(166, this.opponent.wins);
    this.phase = 'ready';
    this.phaseTimer = 0;
    this.clock = 99;
  }

  get playerDef(): FighterDef {
    return fighters[this.fighterIndex]!;
  }

  /** One after the other, and in the end his own likeness. */
  get opponentIndex(): number {
    // With one player the rival follows from the matches won, so a lost match, which leaves
    // player.wins alone, brings the same rival back. With three fighters and index 1 chosen, the
    // order would be 0, 2, 1.
    if (this.players === 2) return this.rivalIndex;
    const others = fighters.map((_, index) => index).filter((index) => index !== this.fighterIndex);
    return [...others, this.fighterIndex][this.player.wins % fighters.length]!;
  }

  /** His own likeness wears the colours the other way round. */
  get opponentDef(): FighterDef {
    const def = fighters[this.opponentIndex]!;
    // A copy with the colours swapped, so that the shared fighters table stays as it is.
    return this.opponentIndex === this.fighterIndex ? { ...def, color: def.mask, mask: def.color } : def;
  }

  /** Who has won the match. */
  get champion(): Side {
    // Gives a true answer only once a side has two rounds; before that it is 0, whatever the
    // score.
    return this.rounds[1] === 2 ? 1 : 0;
  }

  get pair(): readonly [Fighter, Fighter] {
    return [this.player, this.opponent];
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input: Pad): void {
    // Keeps just as many presses as the code is long, so it is recognised at the end of any longer
    // run of keys. The press that completes it still goes on to do its usual work below.
    this.inputHistory = [...this.inputHistory, key].slice(-secret.length);
    if (this.inputHistory.join() === secret.join() && !this.cheatUnlocked) this.activateCheat();
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'play') {
      if (key === 'start') this.mode = 'pause';
      else this.act(key, input);
    } else if (this.mode === 'pause') {
      if (key === 'start') this.mode = 'play';
    } else if (this.mode === 'select') this.choose(key, isGo);
    else if (this.mode === 'title' && (key === 'up' || key === 'down')) {
      // Switches between 1 and 2, whichever direction was pressed.
      this.players = 3 - this.players;
      this.sound?.sfx('cursor');
    } else if (isGo) this.goOn();
    if (key === 'start') this.sound?.sfx('select');
  }

  private goOn(): void {
    if (this.mode === 'title') {
      this.mode = 'select';
      this.chooser = 0;
      this.duels = [0, 0];
      this.score = 0;
      this.player.wins = 0;
    } else if (this.mode === 'versus') {
      // Pushes the timer past the 150 steps that step waits for, so play begins on the next step.
      // The return keeps the reset below from undoing it.
      this.phaseTimer = 999;
      return;
    } else if (this.phaseTimer < 60) return;
    else if (this.mode === 'lost') this.meet();
    else if (this.mode === 'ending') this.mode = 'title';
    this.phaseTimer = 0;
  }

  private choose(key: PadKey, isGo: boolean): void {
    // The second chooser's own keys are first turned into directions; a key with no such meaning
    // is kept as it is, so that start and a still confirm.
    const meant = this.chooser === 1 ? (directionOf(key, 1) ?? key) : key;
    const change = { left: -1, right: 1 }[meant as 'left'] ?? 0;
    const field = this.chooser === 0 ? 'fighterIndex' : 'rivalIndex';
    if (change) {
      // Adding the length keeps the remainder from going negative: left from index 0 gives the
      // last fighter.
      this[field] = (this[field] + change + fighters.length) % fighters.length;
      this.sound?.sfx('cursor');
    } else if (!isGo && strikerOf(key) !== this.chooser) return;
    else if (this.players === 2 && this.chooser === 0) {
      this.chooser = 1;
      this.sound?.sfx('select');
    } else this.meet();
  }

  private meet(): void {
    this.initMatch();
    this.mode = 'versus';
    this.phaseTimer = 0;
    this.sound?.sfx('bell');
  }

  private act(key: PadKey, input: Pad): void {
    if (this.phase === 'finish') {
      // The last four presses are kept by meaning, not by key, so the same sequence works
      // whichever side the winner stands on. A wrong key pushes the older ones out, and the
      // sequence can begin again without a pause.
      this.finishing = [...this.finishing, this.meaningOf(key)].slice(-4);
      if (this.finishing.join() === finishCode || (this.oneButtonFinish && key === 'x')) {
        this.finish();
        return;
      }
    }
    if (this.phase === 'end' && key === 'down') this.bow();
    // Blows may still be started in the finish phase, but hurt ignores them there.
    if (this.phase !== 'fight' && this.phase !== 'finish') return;
    const side = this.players === 2 ? strikerOf(key) : 0;
    if (side === undefined) return;
    const [fighter, other] = this.sideOf(side);
    // One player names the blow with his button. Two players share the pad, so there the blow
    // comes from the lean of that side's directions, seen relative to where the other one stands.
    const wish = this.players === 2 ? blowOf(leanOf(input, side), other.x > fighter.x ? 1 : -1) : wishOf(key, input);
    if (wish) this.attempt(fighter, other, wish);
  }

  private bow(): void {
    // A bow counts once in a match, and only when side 0 has won. It is worth 1000 points.
    if (this.bowed || this.champion !== 0) return;
    this.bowed = true;
    this.score += 1000;
    this.shoutTimer = 70;
    this.pose(this.player, 'crouch', 50);
    this.sound?.sfx('bell');
  }

  /** One of the two, and the other one. */
  private sideOf(side: Side): readonly [Fighter, Fighter] {
    return side === 0 ? [this.player, this.opponent] : [this.opponent, this.player];
  }

  /** A press of the winner, seen from where the loser stands. */
  private meaningOf(key: PadKey): string {
    const [winner, loser] = this.sideOf(this.champion);
    if (this.players === 2 ? strikerOf(key) === this.champion : key === 'a') return 'blow';
    // The sign compares the pressed direction with where the loser is. With the winner at 60 and
    // the loser at 100, left gives -1 * 40, which is 'away', and right gives 'towards'. Any key
    // that is neither blow nor sideways stays itself and so spoils the sequence.
    const way = { left: -1, right: 1 }[directionOf(key, this.champion) as 'left'] ?? 0;
    return way === 0 ? key : way * (loser.x - winner.x) > 0 ? 'towards' : 'away';
  }

  // ── A step ──

  step(input: Pad): void {
    // Nothing counts while paused, not even frame.
    if (this.mode === 'pause') return;
    this.frame++;
    this.phaseTimer++;
    if (this.mode === 'versus' && this.phaseTimer > 150) {
      this.mode = 'play';
      this.phaseTimer = 0;
    } else if (this.mode === 'play') this.play(input);
  }

  private play(input: Pad): void {
    // Outside these phases the fighters are still stepped, but without input, so they fall, land
    // and play out their poses.
    const isOpen = this.phase === 'fight' || this.phase === 'finish';
    this.lead(0, isOpen ? input : undefined);
    // The computer moves the opponent only during the fight; in the other phases lead(1) takes
    // over, without input when one person plays.
    if (this.players === 1 && this.phase === 'fight') stepMind(this);
    else this.lead(1, isOpen && this.players === 2 ? input : undefined);
    this.keepApart();
    this.stepProjectiles();
    stepFxList(this.fx);
    if (this.shoutTimer > 0) this.shoutTimer--;
    // A combo lasts while each new hit lands within 70 steps of the one before; then the count
    // goes back to 0.
    if (this.comboTimer > 0 && --this.comboTimer === 0) this.comboCount = 0;
    this.stepPhase();
  }

  private lead(side: Side, input?: Pad): void {
    const [fighter, other] = this.sideOf(side);
    const lean = input && leanOf(input, side);
    const way = lean ? Number(lean.right) - Number(lean.left) : 0;
    // Two at one pad have no button to block with: leaning back does it, when a blow comes.
    const c = this.players === 2 ? way * (other.x - fighter.x) < 0 && this.isThreatened(fighter, other) : input?.c;
    this.stepFighter(fighter, other, way, lean && { ...lean, c: c === true });
  }

  /**
   * True when the other one is in the middle of a blow closer than 56, or when one of his shots is
   * within 50 of this fighter's middle. In two-player games this decides whether leaning back
   * blocks or just walks.
   */
  isThreatened(fighter: Fighter, other: Fighter): boolean {
    return (
      (blows[other.pose] !== undefined && Math.abs(other.x - fighter.x) < 56) ||
      this.projectiles.some(
        ({ fromPlayer, x }) => fromPlayer === (other === this.player) && Math.abs(x - fighter.x - 28) < 50,
      )
    );
  }

  private stepPhase(): void {
    // Steps each phase lasts. The fight has no limit here because watchRound ends it by health or
    // by the clock.
    const after = { ready: 110, fight: Number.POSITIVE_INFINITY, down: 130, finish: 240, end: 200 }[this.phase];
    if (this.phase === 'fight') this.watchRound();
    else if (this.phaseTimer > after) {
      if (this.phase === 'ready') this.enter('fight');
      else if (this.phase === 'finish') this.knockOut(this.sideOf(this.champion)[1]);
      else if (this.phase === 'down') this.startNextRound();
      else this.endMatch();
    }
  }

  /**
   * Resetting the timer matters to the fight as well, whose clock loses one on each multiple of 60
   * steps.
   */
  private enter(phase: (typeof phases)[number]): void {
    this.phase = phase;
    this.phaseTimer = 0;
    this.finishing = [];
  }

  private watchRound(): void {
    if (this.phaseTimer % 60 === 0 && this.clock > 0) this.clock--;
    const { player, opponent } = this;
    if (player.health > 0 && opponent.health > 0 && this.clock > 0) return;
    // Equal health is a draw, both at zero or both at 40 when time runs out. No round is credited,
    // yet the round number still rises when the next one starts.
    if (player.health === opponent.health) {
      // A draw counts for nobody.
      for (const fighter of this.pair) this.pose(fighter, fighter.health === 0 ? 'fall' : 'idle', 9999);
      this.enter('down');
      this.sound?.sfx('bell');
      return;
    }
    const isWon = player.health > opponent.health;
    this.rounds[isWon ? 0 : 1]!++;
    // Winning with 50 health and 30 on the clock gives 1000 + 1000 + 300 = 2300 points.
    if (isWon) this.score += 1000 + player.health * 20 + this.clock * 10;
    const loser = isWon ? opponent : player;
    // The finishing move is offered for the deciding round only, and only when the loser has no
    // health left. The computer never gets the chance; it goes straight to the knockout.
    if (this.rounds[isWon ? 0 : 1] === 2 && loser.health === 0 && (isWon || this.players === 2)) {
      this.enter('finish');
      this.pose(loser, 'dizzy', 9999);
      loser.y = floor;
      this.sound?.sfx('bell');
      return;
    }
    this.knockOut(loser);
  }

  private knockOut(loser: Fighter): void {
    const winner = loser === this.player ? this.opponent : this.player;
    this.pose(loser, 'fall', 9999);
    this.pose(winner, 'win', 9999);
    // The round must already be credited by now, since two rounds for either side decide whether
    // the match ends or goes on.
    this.enter(this.rounds.includes(2) ? 'end' : 'down');
    this.sound?.sfx('voice');
  }

  private startNextRound(): void {
    this.round++;
    this.startRound();
  }

  /**
   * Two players return to the choice of fighters with the tally kept. A single player who loses
   * goes to the 'lost' screen, while a win leads to the next rival, or to the ending once as many
   * matches are won as there are fighters.
   */
  private endMatch(): void {
    this.phaseTimer = 0;
    if (this.players === 2) {
      this.duels[this.champion]!++;
      this.chooser = 0;
      this.mode = 'select';
      return;
    }
    if (this.rounds[0] !== 2) {
      this.opponent.wins++;
      this.mode = 'lost';
      return;
    }
    this.player.wins++;
    if (this.player.wins % fighters.length === 0) this.mode = 'ending';
    else this.meet();
  }

  // ── Fighters ──

  private pose(fighter: Fighter, pose: string, steps: number): void {
    // Going through here also clears landed, which arms the next blow; without that it could never
    // hit.
    fighter.pose = pose;
    fighter.poseTimer = steps;
    fighter.landed = false;
  }

  isFree({ pose, freeze, y }: Fighter): boolean {
    // Poses such as hit, dizzy, fall, win and every blow are missing from this list, which is what
    // locks a fighter until his pose has run out.
    return freeze === 0 && y >= floor && ['idle', 'walk', 'crouch', 'block'].includes(pose);
  }

  stepFighter(fighter: Fighter, other: Fighter, way: number, held: Held | undefined): void {
    // A frozen fighter stands quite still: his pose, his fall and his safe time all wait until the
    // ice is gone.
    if (fighter.freeze > 0) {
      fighter.freeze--;
      return;
    }
    if (fighter.safe > 0) fighter.safe--;
    if (fighter.poseTimer > 0 && --fighter.poseTimer === 0) this.pose(fighter, 'idle', 0);
    if (fighter.y < floor || fighter.vy < 0) {
      // Speed changes before position. A jump starts at -6.4, rises about 45 by the 15th step and
      // is back on the floor at the 30th.
      fighter.vy += 0.42;
      fighter.y = Math.min(floor, fighter.y + fighter.vy);
      if (fighter.y === floor) this.land(fighter);
    } else if (this.isFree(fighter)) {
      // A streak of hits is forgotten if the fighter is free on a frame divisible by 40, so the
      // time needed to recover varies.
      if (this.frame % 40 === 0) fighter.hits = 0;
      this.walk(fighter, way, held);
    } else fighter.vx *= 0.8;
    fighter.x = Math.max(bounds.left, Math.min(bounds.right, fighter.x + fighter.vx));
    this.strike(fighter, other);
  }

  private land(fighter: Fighter): void {
    fighter.vy = 0;
    fighter.vx = 0;
    // Landing ends a jump or a flying kick early, but a fighter who is hurt stays so until his
    // pose runs out.
    if (!['dizzy', 'fall', 'hit'].includes(fighter.pose)) this.pose(fighter, 'idle', 0);
  }

  private walk(fighter: Fighter, way: number, held: Held | undefined): void {
    // Blocking wins over crouching, and crouching over walking. A blocking fighter cannot jump,
    // but a crouching one can.
    const wanted = held?.c ? 'block' : held?.down ? 'crouch' : way !== 0 ? 'walk' : 'idle';
    fighter.pose = wanted;
    fighter.vx = wanted === 'walk' ? way * 1.5 : 0;
    if (!held?.up || wanted === 'block') return;
    fighter.vy = -6.4;
    fighter.vx = way * 2.1;
    fighter.pose = 'jump';
    this.sound?.sfx('swing');
  }

  attempt(fighter: Fighter, other: Fighter, wish: Wish): void {
    // Only the 'jump' pose allows a kick in the air. The kick replaces that pose and ends in idle,
    // so there is one to a jump.
    const inAir = fighter.y < floor && fighter.pose === 'jump';
    if (inAir && (wish === 'kick' || wish === 'punch')) this.begin(fighter, 'flykick');
    else if (!this.isFree(fighter)) return;
    else if (wish === 'special') this.beginSpecial(fighter, other);
    else this.begin(fighter, wish);
  }

  private begin(fighter: Fighter, name: string): void {
    this.pose(fighter, name, blows[name]!.length);
    this.sound?.sfx('swing');
  }

  /** The blow in progress meets the other one at its moment. */
  private strike(fighter: Fighter, other: Fighter): void {
    const blow = blows[fighter.pose];
    // The poseTimer runs down from the length, so a blow of length 24 and delay 6 can hit from 18
    // on. Without its own lasts it stays dangerous down to a third of the length, here 8. Once
    // landed, it cannot hit again.
    if (!blow || fighter.landed || fighter.poseTimer > blow.length - blow.delay) return;
    const back = blow.lasts ? blow.length - blow.delay - blow.lasts : blow.length / 3;
    if (fighter.poseTimer < back) return; // The arm is on its way back.
    const side = other.x > fighter.x ? 1 : -1;
    const isNear = Math.abs(other.x - fighter.x) < blow.reach && Math.abs(other.y - fighter.y) < 46;
    // Crouching avoids high blows only.
    const ducks = other.pose === 'crouch' && blow.isHigh;
    if (!isNear || ducks || other.safe > 0 || other.pose === 'fall') return;
    fighter.landed = true;
    this.hurt(fighter, other, blow, side);
  }

  private hurt(fighter: Fighter, other: Fighter, blow: Blow, side: number): void {
    if (this.phase !== 'fight') return;
    const isBlocked = other.pose === 'block' && other.freeze === 0;
    // A block lets a fifth through, rounded up: 12 becomes 3. Blocked blows can therefore still
    // empty the health bar, but they bring no stun, streak or score.
    const damage = isBlocked ? Math.ceil(blow.damage / 5) : blow.damage;
    other.health = Math.max(0, other.health - damage);
    other.vx = side * (isBlocked ? 1.5 : blow.push);
    if (isBlocked) {
      this.sound?.sfx('clang');
      return;
    }
    other.freeze = 0;
    this.pose(other, 'hit', blow.stun);
    // A blow with its own lift throws at once. Otherwise the hits are counted, and the third one
    // throws. Either way the streak starts over and the fighter cannot be hit for 62 steps.
    const lift = blow.lift || (++other.hits >= 3 ? -3.4 : 0);
    if (lift) {
      other.vy = lift;
      other.vx = side * 3.4;
      other.hits = 0;
      other.safe = 62;
    }
    this.spawnBlood(other.x + 28, other.y + 20, Math.ceil(damage / 2));
    this.sound?.sfx('punch');
    if (fighter !== this.player) return;
    // For a shot this is the pose the player has when it lands, which need not be the one he threw
    // it in.
    this.habit = [...this.habit, fighter.pose].slice(-3);
    this.score += damage * 10;
    this.comboCount++;
    this.comboTimer = 70;
    if (fighter.pose === 'uppercut' && this.random() < 0.3) this.shoutTimer = 70;
  }

  spawnBlood(x: number, y: number, count: number): void {
    for (let drop = 0; drop < count; drop++) {
      const vx = this.random() * 4.5 - 2.25;
      const vy = -1.8 - this.random() * 2.5;
      this.fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.25, maxTimer: 22, color: '#d80000' });
    }
  }

  private keepApart(): void {
    const { player, opponent } = this;
    const gap = opponent.x - player.x;
    // A jump can clear the other one, as its peak of about 45 exceeds these 40.
    if (Math.abs(gap) >= 30 || Math.abs(player.y - opponent.y) > 40 || opponent.pose === 'fall') return;
    const push = (30 - Math.abs(gap)) / 2;
    // A gap of 0 counts as positive, so two fighters on the same spot are parted as well, 15 to
    // each side. At the edge the clamp holds one in place, and the other makes up the distance
    // over several steps.
    const side = gap >= 0 ? 1 : -1;
    player.x = Math.max(bounds.left, Math.min(bounds.right, player.x - side * push));
    opponent.x = Math.max(bounds.left, Math.min(bounds.right, opponent.x + side * push));
  }

  // ── Specials ──

  private beginSpecial(fighter: Fighter, other: Fighter): void {
    const fromPlayer = fighter === this.player;
    const { special } = fromPlayer ? this.playerDef : this.opponentDef;
    // One shot in the air per side; the press is dropped while the first is still flying.
    if (this.projectiles.some((shot) => shot.fromPlayer === fromPlayer)) return;
    const side = other.x > fighter.x ? 1 : -1;
    this.pose(fighter, 'cast', 34);
    if (special === 'shadow') {
      // Through the shadow, to the other one's back.
      this.puff(fighter.x + 28, fighter.y + 40);
      // Lands 40 beyond the other one: from 60 with the other at 100, the new x is 140. Near the
      // edge the clamp shortens this.
      fighter.x = Math.max(bounds.left, Math.min(bounds.right, other.x + side * 40));
      this.puff(fighter.x + 28, fighter.y + 40);
      this.begin(fighter, 'uppercut');
      return;
    }
    const speed = { harpoon: 5, ice: 3, net: 2.4, hammer: 3.2 }[special];
    // The hammer runs low, so its height does not depend on the thrower.
    const y = special === 'hammer' ? floor + 70 : fighter.y + 28;
    this.projectiles.push({ kind: special, x: fighter.x + 28 + side * 24, y, vx: side * speed, fromPlayer, timer: 0 });
    this.sound?.sfx(special === 'ice' ? 'freeze' : special === 'hammer' ? 'blast' : 'shoot');
  }

  private puff(x: number, y: number): void {
    for (let piece = 0; piece < 14; piece++) {
      const angle = (piece / 14) * Math.PI * 2;
      const [vx, vy] = [Math.cos(angle) * 1.6, Math.sin(angle) * 1.6];
      this.fx.push({ kind: 'smoke', x, y, vx, vy, maxTimer: 20, color: piece % 2 ? '#383848' : '#101018' });
    }
  }

  private stepProjectiles(): void {
    for (const shot of this.projectiles) {
      shot.timer++;
      shot.x += shot.vx;
      const [owner, target] = shot.fromPlayer ? [this.player, this.opponent] : [this.opponent, this.player];
      const isLow = shot.kind === 'hammer';
      const away = Math.abs(target.x + 28 - shot.x);
      // The low hammer misses anyone more than 12 above the floor, so it is jumped over. Other
      // shots must meet the body's height and pass over a crouching fighter.
      const isMet = away < 18 && (isLow ? target.y > floor - 12 : shot.y > target.y - 4 && shot.y < target.y + 76);
      const ducks = !isLow && target.pose === 'crouch';
      if (!isMet || ducks || this.phase !== 'fight' || target.safe > 0) continue;
      shot.timer = 999;
      this.landShot(shot, owner, target);
    }
    this.projectiles = this.projectiles.filter(({ x, timer }) => timer < 130 && x > -10 && x < 266);
  }

  private landShot(shot: Projectile, owner: Fighter, target: Fighter): void {
    const side = Math.sign(shot.vx);
    const push = { harpoon: 0, ice: 0, net: 0, shadow: 0, hammer: 2 }[shot.kind];
    const damage = { harpoon: 8, ice: 4, net: 6, shadow: 0, hammer: 12 }[shot.kind];
    const isBlocked = target.pose === 'block';
    // The shot is dressed as a blow, so that blocking, streaks and score work as for a punch. The
    // zero length, delay and reach are not read on this path.
    this.hurt(
      owner,
      target,
      { length: 0, delay: 0, reach: 0, damage, push, stun: 34, lift: shot.kind === 'hammer' ? -3.4 : 0 },
      side,
    );
    if (isBlocked) return;
    if (shot.kind === 'harpoon') {
      // Pulls the target to 36 in front of the owner, then replaces the hit pose set by hurt with
      // a longer daze.
      target.x = Math.max(bounds.left, Math.min(bounds.right, owner.x + side * 36));
      this.pose(target, 'dizzy', 42);
    } else if (shot.kind === 'ice') {
      // This must follow hurt, which sets freeze to 0. The next hit thaws the target early in the
      // same way.
      target.freeze = 80;
      this.pose(target, 'idle', 0);
      this.sound?.sfx('freeze');
    } else if (shot.kind === 'net') this.pose(target, 'dizzy', 70);
  }

  // ── The end of a fighter ──

  private finish(): void {
    // Entering 'end' directly skips the knockout, so the loser stays dizzy instead of taking the
    // fall pose.
    if (this.finished || this.phase !== 'finish') return;
    this.finished = true;
    if (this.champion === 0) this.score += 10_000;
    const [winner, loser] = this.sideOf(this.champion);
    this.spawnBlood(loser.x + 28, loser.y + 30, 40);
    this.pose(winner, 'cast', 60);
    this.pose(loser, 'dizzy', 9999);
    this.enter('end');
    this.sound?.sfx('blast');
    this.sound?.sfx('voice');
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.oneButtonFinish = true;
    this.sound?.sfx('cheat');
    return 'Тайный код принят: добивание одной кнопкой X';
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // The fourth argument is the state of a brand-new machine with its mode set to 'play';
    // creating that machine does not touch this one.
    putState(this, shape, state, { ...new BladeClash().serializeState(), mode: 'play' });
    this.fx = [];
    this.inputHistory = [];
  }

  render(context: Brush): void {
    paintBladeclash(context, this);
  }

  drawFighter(context: Brush, fighter: Fighter, def: FighterDef, flipX: boolean, isSkeleton = false): void {
    drawFighter(context, fighter, def, flipX, isSkeleton);
  }
}
