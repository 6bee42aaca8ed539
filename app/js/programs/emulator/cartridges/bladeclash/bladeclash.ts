/*
 * Holds the whole state of a duel game and passes each event on to the modules with the rules,
 * which get the game itself and work on its fields. Presses go by mode, to the menus or to the
 * fighters. Each step counts the timers and, in play, moves both sides, then projectiles and
 * effects, and last the phase of the round. A reset contains a new match, and a match contains a
 * new round, each clearing less than the one around it.
 */
import type { Random } from '#lib/random.ts';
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
} from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import type { Side } from './duel.ts';
import { type FighterDef, fighters } from './fighters.ts';
import { drawFighter } from './figures.ts';
import { act, lead } from './hands.ts';
import { presses } from './menus.ts';
import { stepMind } from './mind.ts';
import { paintBladeclash } from './painter.ts';
import { type Phase, phases, stepPhase } from './rounds.ts';
import { type Projectile, stepProjectiles } from './specials.ts';
import { type Fighter, fighterShape, keepApart, newFighter } from './stance.ts';

const modes = ['title', 'select', 'versus', 'play', 'pause', 'lost', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * What a saved game holds, and within which limits. The names are those of the fields of
 * BladeClash, so a renamed field must be renamed here too. Passing things such as fx and
 * inputHistory are not listed.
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

const secret: readonly PadKey[] = ['x', 'left', 'y', 'right', 'z', 'left', 'x', 'y'];

export class BladeClash implements Cartridge {
  readonly id = 'bladeclash';
  readonly sys = 'korvo';
  mode: Mode = 'title';
  phase: Phase = 'ready';
  phaseTimer = 0;
  cheatUnlocked = false;
  oneButtonFinish = false;
  inputHistory: PadKey[] = [];
  players = 1;
  /** Whom the second player has chosen, and who of the two chooses now. */
  rivalIndex = 1;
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
  finishing: string[] = [];
  /** After this match the player has bowed to the referee, who likes that. */
  bowed = false;
  /** The player's last blows that landed. */
  habit: string[] = [];
  readonly sound: CartridgeSound | null;
  readonly random: Random;

  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    this.reset();
  }

  /**
   * Silent on the title and while choosing. Otherwise the finish has its own tune, and the matches
   * alternate: 'fight' with 0 wins, 'night' with 1, 'fight' again with 2.
   */
  get tune(): string | undefined {
    if (this.mode === 'ending') return 'ending';
    if (this.mode === 'title' || this.mode === 'select') return undefined;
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
    // Must come before initMatch, because startRound carries the wins of the present player over
    // into the new one.
    this.player = newFighter(60, 0);
    this.initMatch();
  }

  /** A new match: the player's victories so far stay with him. */
  initMatch(): void {
    this.rounds = [0, 0];
    this.habit = [];
    this.bowed = false;
    this.startRound(1);
    // startRound has just handed the last opponent's wins to the new one, so they can be cleared
    // only after it.
    this.opponent.wins = 0;
  }

  /**
   * Leaves rounds, habit and bowed alone, since these last for the whole match.
   */
  startRound(round: number): void {
    this.round = round;
    this.finished = false;
    this.shoutTimer = 0;
    this.fx = [];
    this.projectiles = [];
    // Both are made anew at their starting places; only their wins are carried over.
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
    if (this.players === 2) return this.rivalIndex;
    // With four fighters and fighterIndex 1 the order would be 0, 2, 3, 1. The remainder starts
    // the row again after the last of them.
    const others = fighters.map((_, index) => index).filter((index) => index !== this.fighterIndex);
    return [...others, this.fighterIndex][this.player.wins % fighters.length]!;
  }

  /** His own likeness wears the colours the other way round. */
  get opponentDef(): FighterDef {
    const def = fighters[this.opponentIndex]!;
    // Swapped in a copy, because the entry in fighters is shared with the player, who would change
    // colours too.
    return this.opponentIndex === this.fighterIndex ? { ...def, color: def.mask, mask: def.color } : def;
  }

  /** Who has won the match. */
  get champion(): Side {
    // Looks only at the opponent's two rounds, so while the match is undecided the answer is 0 as
    // well.
    return this.rounds[1] === 2 ? 1 : 0;
  }

  /** One of the two, and the other one. */
  sideOf(side: Side): readonly [Fighter, Fighter] {
    return side === 0 ? [this.player, this.opponent] : [this.opponent, this.player];
  }

  /**
   * Starts the timer again for the new mode; the versus screen is measured by it. Pausing sets
   * mode directly instead, so the phase finds its timer as it was.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.phaseTimer = 0;
  }

  onButtonPress(key: PadKey, input: Pad): void {
    // Recorded before the mode is looked at, so the code can be entered anywhere, and its keys
    // still do their usual work.
    this.inputHistory = enter(this.inputHistory, key, secret);
    if (isCode(this.inputHistory, secret) && !this.cheatUnlocked) this.activateCheat();
    if (this.mode !== 'play') presses[this.mode](this, key);
    else if (key === 'start') this.mode = 'pause';
    else act(this, key, input);
    if (key === 'start') this.sound?.sfx('select');
  }

  step(input: Pad): void {
    // Returns before anything is counted, so a pause holds the frame, the timers and the fight
    // alike.
    if (this.mode === 'pause') return;
    this.frame++;
    this.phaseTimer++;
    if (this.mode === 'versus' && this.phaseTimer > 150) this.show('play');
    else if (this.mode === 'play') this.play(input);
  }

  private play(input: Pad): void {
    // Outside these two phases the fighters are still led, but with no input.
    const isOpen = this.phase === 'fight' || this.phase === 'finish';
    lead(this, 0, isOpen ? input : undefined);
    // A single player's rival thinks for himself only in 'fight'; in the finish he goes through
    // lead with no input. With two players both sides read the same pad.
    if (this.players === 1 && this.phase === 'fight') stepMind(this);
    else lead(this, 1, isOpen && this.players === 2 ? input : undefined);
    // Comes after both sides have moved, and projectiles follow, so they meet the fighters where
    // they finally stand. stepPhase is last and sees the outcome of the whole step.
    keepApart(this);
    stepProjectiles(this);
    stepFxList(this.fx);
    if (this.shoutTimer > 0) this.shoutTimer--;
    // The count is cleared once, in the step where the timer falls from 1 to 0; a timer already at
    // 0 is left alone.
    if (this.comboTimer > 0 && --this.comboTimer === 0) this.comboCount = 0;
    stepPhase(this);
  }

  spawnBlood(x: number, y: number, count: number): void {
    for (let drop = 0; drop < count; drop++) {
      // Sideways up to 2.25 either way, and upwards between 1.8 and 4.3; gravity then bends the
      // path down.
      const vx = this.random() * 4.5 - 2.25;
      const vy = -1.8 - this.random() * 2.5;
      this.fx.push({ kind: 'debris', x, y, vx, vy, gravity: 0.25, maxTimer: 22, color: '#d80000' });
    }
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.oneButtonFinish = true;
    this.sound?.sfx('cheat');
    return inLanguage(['Тайный код принят: добивание одной кнопкой X', 'Secret code accepted: X alone finishes']);
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // A newly built game supplies a full set of starting values beside the saved ones, with 'play'
    // in place of its title mode.
    putState(this, shape, state, { ...new BladeClash().serializeState(), mode: 'play' });
    // Neither is part of a save, so without this the sparks and the half-entered code of the game
    // before would live on.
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
