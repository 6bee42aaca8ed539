/*
 * Runs one match on the screen, from building it to handing its outcome to whoever asked for the
 * fight. A step collects the input of both sides, moves the match on, turns its events into
 * sounds, messages and counters, and then moves poses and camera. Drawing happens between steps
 * and blends the previous pose and place with the present ones, so a step has to store the old
 * values before it changes them. While the game is paused or the stage still loads, a step does
 * nothing. The end of the match starts a counter, and the fight is reported when that runs out or
 * the player hurries it.
 */
import { Animator } from '../anim/animator.ts';
import type { Joints } from '../anim/skeleton.ts';
import { Brain } from '../minds/brain.ts';
import { boasts } from '../roster/boasts.ts';
import { ROSTER } from '../roster/roster.ts';
import type { FighterDef } from '../rules/definition.ts';
import { type Event, Match, type RoundResult } from '../rules/match.ts';
import { betweenJoints, type Item } from '../view/scene.ts';
import { cameraFor, type Shot } from '../view/shot.ts';
import { STAGE } from '../view/stage-table.ts';
import { FONT_H, type Pen } from './canvas.ts';
import { Bars, type ComboNote, drawBars, drawCombo, drawMessages, type Message } from './hud.ts';
import { keyText } from './key-text.ts';
import { moodOf } from './moods.ts';
import { Pause } from './pause.ts';
import { type Dummy, Practice } from './practice.ts';
import { dust, react } from './reactions.ts';
import type { Action, Screen } from './screen.ts';
import { lookFor } from './showcase.ts';
import type { UI } from './ui.ts';

export interface Contender {
  def: FighterDef;
  costume: number;
  human: boolean;
  /** Of a fighter whom the machine plays. */
  level?: number;
  /**
   * Left undefined, the match is given no value and decides for itself.
   */
  hp?: number | undefined;
  dmgMul?: number;
}
export interface FightEnd {
  /**
   * 0 or 1 for the side that has won; a negative number means nobody.
   */
  winner: number;
  hp: readonly number[];
  maxHp: readonly number[];
  /**
   * Steps spent in the phase `fight`, so neither intros nor pauses count.
   */
  frames: number;
  /** The player has left. */
  quit?: boolean;
  /**
   * Set when the player wants to choose fighters again instead of returning to the menu.
   */
  charsel?: boolean;
}
export interface FightArgs {
  mode?: string;
  stage: string;
  rounds?: number;
  time?: number;
  keepHp?: boolean;
  maxRounds?: number;
  skipIntro?: boolean;
  p: readonly [Contender, Contender];
  dummy?: Dummy;
  drill?: boolean;
  seed?: number;
  /** A line over the bars: who waits behind, which lesson this is. */
  note?: string;
  /** Begins it anew; so many frames have been fought for nothing. */
  restart?: (frames: number) => void;
  /** Whoever closes the window has come so far. */
  keep?: (result: FightEnd) => void;
  /**
   * Hands over the outcome; the receiver is expected to open the next screen.
   */
  onEnd(result: FightEnd): void;
}

const numbers = ['one', 'two', 'three', 'four', 'five', 'six', 'seven'];

/** Leaves room above and below for what a lesson says. */
const fromAfar = ({ eye, at, fov }: Shot): Shot => {
  // Eye and target are raised by the same amount, so the camera keeps its angle.
  const above = 0.16;
  // Moves the eye away from the target along the line of sight: 5 units of distance become 6.
  const [x, y, z] = eye.map((e, i) => at[i]! + (e - at[i]!) * 1.2) as [number, number, number];
  return { eye: [x, y + above, z], at: [at[0], at[1] + above, at[2]], fov };
};

/** One match on the screen, in every mode in which two people fight. */
export class FightScreen implements Screen {
  readonly ui: UI;
  readonly args: FightArgs;
  readonly mode: string;
  match: Match;
  /**
   * Indexed by side; undefined where a person plays.
   */
  readonly brains: (Brain | undefined)[];
  anims: Animator[];
  readonly bars = new Bars();
  readonly pause: Pause;
  readonly practice: Practice | undefined;
  paused = false;
  msgs: Message[] = [];
  combo: (ComboNote | null)[] = [null, null];
  /**
   * Stays at -1 until the match ends, then counts steps from 0. Past 60 the player may leave; past
   * 260, or 120 in a demo, the screen leaves by itself.
   */
  endT = -1;
  /**
   * A round announcement that waits for its moment: `line` is spoken, `text` is shown.
   */
  pendingRound: { wait: number; line: string; text: string } | undefined;
  winText: { name: string; t: number } | undefined;
  lastMove: { name: string; t: number }[] = [
    { name: '', t: 0 },
    { name: '', t: 0 },
  ];
  /** What the winner says in the end, and who has translated it. */
  private boast = { text: '', by: '' };
  /**
   * Steps until the winner's cry; -1 or 0 means that none is due.
   */
  private cryIn = -1;
  private crier = 0;
  /**
   * Pose and place before the latest step, the starting point for blending in items().
   */
  private lastJoints: Joints[];
  private lastPlaces: { x: number; y: number; z: number; yaw: number }[];
  /**
   * Which fighter the intro camera has turned to, counted from 1; 0 means neither yet.
   */
  private introCam = 0;
  private frames = 0;

  constructor(ui: UI, args: FightArgs) {
    this.ui = ui;
    this.args = args;
    this.mode = args.mode ?? 'vs';
    const { rounds, time, keepHp, maxRounds, skipIntro, p } = args;
    // Without a given seed the clock supplies one from 1 to 65536, so it is not 0.
    const seed = args.seed ?? (Date.now() & 0xffff) + 1;
    this.match = new Match(
      p.map(({ def }) => def),
      {
        seed,
        fighters: p.map(({ hp, dmgMul, def }) => ({
          ...(hp !== undefined && { hp }),
          dmgMul: (dmgMul ?? 1) * (def.dmgMul ?? 1),
        })),
        ...(rounds !== undefined && { rounds }),
        ...(time !== undefined && { time }),
        ...(keepHp && { keepHp }),
        ...(maxRounds !== undefined && { maxRounds }),
        ...(skipIntro && { skipIntro }),
        mimicPool: ROSTER.filter(({ mimic, boss }) => !mimic && !boss),
      },
    );
    // The side is added to the seed, so two machine players do not get the same one. A missing
    // level counts as 2.
    this.brains = p.map(({ human, level }, at) => (human ? undefined : new Brain(level ?? 2, seed * 7 + at)));
    this.anims = this.makeAnimators();
    this.lastJoints = this.anims.map(({ j }) => j);
    this.lastPlaces = this.places();
    this.pause = new Pause(this);
    if (this.mode === 'practice') this.practice = new Practice(this, args.dummy ?? 'stand', args.drill);
    if (ui.scene) {
      // Drops the camera left by the previous screen, so that the view does not carry over from
      // there.
      ui.scene.cam = null;
      ui.scene.prepare(this.stage, ui.work);
      for (const [at, { def, costume }] of p.entries()) {
        const key = `${def.id}:${costume}`;
        const item = { key, look: lookFor(def, costume), B: this.match.fs[at]!.B };
        // Warming is queued as work for later, and by then the scene may be gone, hence the
        // question mark.
        ui.work.add(`faces of ${key}`, () => ui.scene?.warm(item));
      }
    }
    // Events the match has already reported while being built are handled here, before the first
    // step.
    this.listen(this.match.takeEvents());
  }

  get stage() {
    // An unknown stage id falls back to the training hall.
    return STAGE[this.args.stage] ?? STAGE.training!;
  }
  get tune(): string {
    return this.stage.track;
  }
  get isPlay(): boolean {
    return !this.paused;
  }
  get isAtStake(): boolean {
    // True once blows could have been exchanged and before the match is decided, and just in the
    // two modes named here.
    return (this.mode === 'vs' || this.mode === 'team') && this.frames > 0 && this.endT < 0;
  }
  get fought(): number {
    return this.frames;
  }

  makeAnimators(): Animator[] {
    const list = this.match.fs.map((f) => new Animator(f, f.idx * 37));
    // The animators need each other, so they are linked after both exist; 1 - at is the opponent.
    for (const [at, one] of list.entries()) one.held = list[1 - at];
    return list;
  }
  private places() {
    // Copies the numbers: the match may go on changing its own position objects, and the stored
    // place must not move with them.
    return this.match.fs.map(({ pos, yaw }) => ({ ...pos, yaw }));
  }

  // ── Time ──

  private get isLoading(): boolean {
    const { scene, work } = this.ui;
    // Without a scene there is nothing to wait for, and the flat drawing serves instead.
    if (!scene || scene.isReady(this.stage)) return false;
    scene.prepare(this.stage, work); // Also after the machine has lost and found its pictures.
    return true;
  }

  /**
   * The order matters. Places are stored before the match moves and joints before the animators
   * do, or there would be nothing to blend from. Events are heard right after the match has moved,
   * so that messages and poses belong to the same step.
   */
  step(): void {
    if (this.paused || this.isLoading) return;
    const { match, ui, anims } = this;
    const { ticks } = match;
    this.lastPlaces = this.places();
    match.step(match.fs.map((_, at) => this.inputOf(at)));
    // The match can take a step without its tick count going up. The animators then hold still as
    // well, while notes and camera go on.
    const hasMoved = match.ticks !== ticks;
    this.listen(match.takeEvents());
    this.celebrate();
    this.lastJoints = anims.map(({ j }) => j);
    if (hasMoved) for (const one of anims) one.step();
    this.hearSteps();
    this.bars.step(match);
    this.practice?.step();
    if (match.phase === 'fight') this.frames++;
    if (ui.scene) {
      ui.scene.step();
      ui.scene.updateCamera(this.shot());
    }
    this.tickNotes();
    if (this.endT >= 0 && ++this.endT > (this.mode === 'demo' ? 120 : 260)) this.finish();
  }

  /**
   * The practice partner comes first: side 1 has a brain there too, but Practice decides whether
   * it is used. After that a brain answers for its side, and otherwise the keys do.
   */
  private inputOf(at: number): number {
    const { match, ui, brains } = this;
    const brain = brains[at];
    if (this.practice && at === 1) return this.practice.dummyBits(match.fs[1]!);
    if (brain) return brain.think(match, match.fs[at]!);
    // With a machine in the fight the keyboard belongs to one person, except in practice when the
    // partner is played as `p2`.
    const isAlone = brains.some(Boolean);
    return match.relInput(at, ui.bitsFor(at, isAlone && this.practice?.dummy !== 'p2'));
  }

  private tickNotes(): void {
    // Counted by the match's own time: a slow machine must not call a round that has long begun.
    if (this.pendingRound && this.pendingRound.wait > 0) this.pendingRound.wait--;
    // The filter also does the counting: a message with a `dur` of 70 goes on the seventieth step.
    this.msgs = this.msgs.filter((one) => ++one.t < one.dur);
    // Counts down instead, and an expired note leaves null so that the index still names the side.
    this.combo = this.combo.map((note) => (note && --note.t > 0 ? note : null));
    for (const one of this.lastMove) if (one.t > 0) one.t--;
    if (this.winText) this.winText.t++;
    // His cry belongs to this screen: nobody hears it over the next one.
    if (this.cryIn > 0 && --this.cryIn === 0) this.ui.audio.voice(this.match.fs[this.crier]!.def.voice, 'win');
  }

  /** Feet are heard, and eleven kilograms of lead are felt. */
  private hearSteps(): void {
    const { anims, match, ui } = this;
    for (const [at, one] of anims.entries()) {
      const f = match.fs[at]!;
      // No footfall is heard from a fighter who is off the ground.
      if (!one.hasStepped || f.pos.y > 0) continue;
      const isHeavy = f.weight > 1.15;
      ui.audio.play(isHeavy ? 'thud' : 'step');
      if (!ui.scene || !isHeavy) continue;
      dust(ui.scene, f.pos, 2, 0.1);
      // Takes the larger value, so that a footstep does not calm a stronger shake already under
      // way.
      ui.scene.shakeAmt = Math.max(ui.scene.shakeAmt, 0.006);
    }
  }

  /** Whoever has won shows it, once the other lies there. */
  private celebrate(): void {
    const { match, anims } = this;
    // Without a result the winner is -1, which matches neither side.
    const { winner } = match.result ?? { winner: -1 };
    anims.forEach((one, at) => {
      const f = match.fs[at]!;
      const isFree = f.state === 'idle' || f.state === 'walk' || f.state === 'crouch' || f.state === 'rise';
      const mayCheer = match.phase !== 'fight' && winner === at && match.pt > 45 && isFree;
      // The cheer starts from 0 once; without the check on `winT` it would begin anew at this
      // point in every step.
      if (mayCheer && one.winT < 0) one.winT = 0;
      // A new round puts the cheer away again.
      if (match.phase === 'ready' || match.phase === 'fight') one.winT = -1;
    });
  }

  /**
   * The intro comes first, then the closing view of the winner, then the usual camera, which is
   * narrowed for a slowed knockout.
   */
  private shot(): Shot {
    const { match } = this;
    const usual = this.practice ? fromAfar(cameraFor(match)) : cameraFor(match);
    if (match.phase === 'intro') {
      // First one, then the other, then both.
      const at = match.pt < 62 ? 0 : match.pt < 124 ? 1 : 2;
      if (at === 2) return usual;
      const f = match.fs[at]!;
      // On the change from one fighter to the other the camera is dropped, so that it cuts instead
      // of sweeping across.
      if (this.introCam !== at + 1) {
        this.introCam = at + 1;
        if (this.ui.scene) this.ui.scene.cam = null;
      }
      // Creeps closer during the 62 ticks given to a fighter, from 0 to 0.244, and starts over for
      // the second.
      const near = (match.pt % 62) * 0.004;
      const way = at ? -1 : 1;
      return { eye: [f.pos.x + way * (1.5 - near), 1.35, 2.1 - near], at: [f.pos.x, 1.16, 0], fov: 0.62 };
    }
    const { result } = match;
    // The winner is shown after 70 ticks, or at once when the match is over. A draw has no winner
    // and keeps the usual view.
    if (result && result.winner >= 0 && (match.phase === 'over' || match.pt > 70)) {
      const f = match.fs[result.winner]!;
      // Stands about half a radian to the side of where the winner faces.
      const turn = f.yaw + 0.5;
      const far = 3.4 * Math.max(1, f.B.size); // Room for a hat, and for an arm over it.
      return {
        eye: [f.pos.x + Math.cos(turn) * far, 1.25, f.pos.z + Math.sin(turn) * far],
        at: [f.pos.x, 1.08 * Math.max(1, f.B.size), f.pos.z],
        fov: 0.66,
      };
    }
    // The last blow is looked at a little closer.
    return match.phase === 'ko' && match.slow > 0 ? { ...usual, fov: 0.56 } : usual;
  }

  // ── What is said ──

  msg(text: string, dur: number, color: string, size: number, big = false): void {
    // The same text replaces its older copy and starts its time afresh, so repeated hits do not
    // pile up equal lines.
    this.msgs = this.msgs.filter((one) => one.text !== text);
    this.msgs.push({ text, t: 0, dur, color, size, big });
  }

  /**
   * The scene and the sounds react first, then the event becomes messages and counters. Practice
   * is told about hits, blocks and throws so that it can keep its own figures.
   */
  private listen(events: readonly Event[]): void {
    const { ui } = this;
    for (const event of events) {
      react(event, ui.scene, ui.audio);
      if (event.type === 'round') this.roundMsg(event);
      else if (event.type === 'fight') {
        this.msg('БОЙ!', 46, '#ffb020', 96, true);
        ui.audio.play('bell');
      } else if (event.type === 'ko') this.msg('НОКАУТ!', 100, '#ff5a20', 96, true);
      else if (event.type === 'roundEnd') {
        if (event.result.byTime) this.msg('ВРЕМЯ!', 70, '#ffffff', 80, true);
        this.roundEndMsg(event.result);
      } else if (event.type === 'matchEnd') this.endMatch(event.winner);
      else if (event.type === 'hit') {
        // Every hit writes the attacker's note anew with the running totals and another 70 steps
        // to live.
        this.combo[event.a.idx] = { hits: event.combo, dmg: event.a.combo.dmg, t: 70, name: event.m.name };
        // A counter hit takes precedence over a punish, and a punish is announced from above 9
        // damage.
        if (event.isCounter) this.msg('ВСТРЕЧНЫЙ', 34, '#ff8050', 26);
        else if (event.isPunish && event.damage > 9) this.msg('НАКАЗАНО', 34, '#ffe070', 26);
        this.practice?.onHit(event);
      } else if (event.type === 'start') this.lastMove[event.f.idx] = { name: event.m.name, t: 70 };
      else if (event.type === 'break') this.msg('ВЫРВАЛСЯ', 40, '#80e0ff', 34);
      else if (event.type === 'parry') this.msg('ОТВЕДЕНО', 40, '#80ffc0', 34);
      if (event.type === 'block') this.practice?.onBlock(event);
      if (event.type === 'throwHit') this.practice?.onThrow(event.damage);
    }
  }

  roundMsg({ n, final }: { n: number; final: boolean }): void {
    const { match, ui } = this;
    if ((n > 1 || match.phase === 'ready') && ui.scene) ui.scene.cam = null;
    // During the intro the call waits 130 steps, since the camera shows both fighters from tick
    // 124 on. The round number is capped at 7 for the voice, because the list of words ends there;
    // the written text keeps the real number.
    this.pendingRound = {
      wait: match.phase === 'intro' ? 130 : 0,
      line: final ? 'Final round' : `Round ${numbers[Math.min(7, n) - 1]}`,
      text: final ? 'ФИНАЛЬНЫЙ РАУНД' : `РАУНД ${n}`,
    };
    this.winText = undefined;
  }

  roundEndMsg({ draw, winner, perfect, great }: Pick<RoundResult, 'draw' | 'winner' | 'perfect' | 'great'>): void {
    const { ui, match } = this;
    // Leaves early: a draw has no winner, so neither a cry nor a name follows.
    if (draw) {
      this.msg('НИЧЬЯ', 120, '#e0e0e0', 90, true);
      ui.audio.say('Draw');
      return;
    }
    if (perfect || great) {
      this.msg(perfect ? 'ИДЕАЛЬНО!' : 'ОТЛИЧНО!', 130, '#ffe040', 90, true);
      ui.audio.say(perfect ? 'Perfect!' : 'Great!');
    }
    // The cry comes 24 steps later, after the spoken praise has begun.
    this.cryIn = 24;
    this.crier = winner;
    this.winText = { name: match.fs[winner]!.def.short, t: 0 };
  }

  private endMatch(winner: number): void {
    // Starts the closing count that step() carries on.
    this.endT = 0;
    // With a winner of -1 both places are undefined, and no boast is chosen.
    const [best, other] = [this.match.fs[winner], this.match.fs[1 - winner]];
    const lines = best && boasts[best.def.id]?.won;
    // The frame number picks the line, so the choice follows from the match itself. The loser is
    // credited as translator.
    if (lines) this.boast = { text: lines[this.match.frame % lines.length]!, by: other?.def.name ?? '' };
  }

  /**
   * Called while drawing, so a round is not announced before its stage can be seen.
   */
  private callRound(): void {
    const { pendingRound: call, ui } = this;
    if (!call || this.paused || this.isLoading) return;
    if (call.wait > 0) return;
    // Cleared before speaking, so that the next picture does not announce it again.
    this.pendingRound = undefined;
    ui.audio.say(call.line);
    this.msg(call.text, 70, '#f0f0f0', 72, true);
  }

  // ── Drawing ──

  items(share: number): Item[] {
    // `share` is how far the picture lies between the previous step (0) and the present one (1).
    const { match, args, anims, lastJoints, lastPlaces } = this;
    return match.fs.map((f, at) => {
      const { def, costume } = args.p[at]!;
      const last = lastPlaces[at]!;
      const mix = (from: number, to: number) => from + (to - from) * share;
      // The shorter way round: from 3.1 to -3.1 the plain difference is -6.2, but this gives about
      // 0.08. A turn of more than 1 radian is shown at once rather than blended.
      const turn = Math.atan2(Math.sin(f.yaw - last.yaw), Math.cos(f.yaw - last.yaw));
      // More than half a unit in one step is a change of place, not a walk, and blending it would
      // show a slide.
      const isFar = Math.hypot(f.pos.x - last.x, f.pos.z - last.z) > 0.5;
      const pos = isFar ? f.pos : { x: mix(last.x, f.pos.x), y: mix(last.y, f.pos.y), z: mix(last.z, f.pos.z) };
      return {
        key: `${def.id}:${costume}`,
        look: lookFor(def, costume),
        B: f.B,
        mood: moodOf(f, this.ui.clock, anims[at]!.winT >= 0),
        j: betweenJoints(lastJoints[at], anims[at]!.j, share),
        pos,
        yaw: Math.abs(turn) > 1 ? f.yaw : last.yaw + turn * share,
      };
    });
  }

  draw(g: Pen, W: number, H: number, share: number): void {
    const { ui, match } = this;
    const { S, scene } = ui;
    // Comes before the drawing of messages, so the announcement appears in this very picture.
    this.callRound();
    if (this.isLoading) {
      ui.bg();
      ui.text(
        { text: this.stage.name, x: W / 2, y: H / 2, size: 24 * S, font: FONT_H },
        { align: 'center', weight: 'normal' },
      );
      return;
    }
    if (scene) {
      const { flash } = scene;
      // While paused the present pose is used, because a changing share would make the fighters
      // tremble.
      scene.render(this.items(this.paused ? 1 : share), {
        share: this.paused ? 1 : share,
        tint: flash > 0 ? [1 + flash, 1 + flash, 1 + 1.2 * flash] : undefined,
      });
    } else this.drawFlat(g, W, H);
    const { costume } = this.args.p[0];
    drawBars(ui, g, match, this.bars, [costume, this.args.p[1].costume]);
    if (!this.practice) drawCombo(ui, g, this.combo); // There the panel below tells it.
    if (this.args.note)
      ui.text(
        { text: this.args.note, x: W / 2, y: 84 * S, size: 12 * S, color: '#ffe0a0' },
        { align: 'center', outline: 3 * S },
      );
    this.drawFirstKeys();
    if (ui.save.opts.hints) this.drawMoveNames();
    this.practice?.draw(g);
    // Waits 40 steps, so that the knockout message is not crowded, and goes away when fighting
    // resumes.
    if (this.winText && this.winText.t > 40 && match.phase !== 'fight')
      ui.text(
        { text: `ПОБЕДА: ${this.winText.name}`, x: W / 2, y: H * 0.85, size: 34 * S, color: '#ffe8b0', font: FONT_H },
        { align: 'center', weight: 'normal', outline: 6 * S, italic: true, most: W * 0.9 },
      );
    if (this.boast.text && this.endT > 10) {
      ui.text(
        { text: `«${this.boast.text}»`, x: W / 2, y: H * 0.915, size: 16 * S, color: '#ffffff' },
        { align: 'center', italic: true, outline: 4 * S, most: W * 0.94 },
      );
      ui.text(
        { text: `перевод: ${this.boast.by}`, x: W / 2, y: H * 0.95, size: 10.5 * S, color: '#d8b890' },
        { align: 'center', outline: 3 * S },
      );
    }
    // Blinks: 40 ticks on, 20 off.
    if (this.mode === 'demo' && ui.clock % 60 < 40)
      ui.text(
        { text: 'НАЖМИТЕ ENTER', x: W / 2, y: H * 0.95, size: 18 * S, color: '#ffffff', font: FONT_H },
        { align: 'center', weight: 'normal', outline: 4 * S },
      );
    drawMessages(ui, g, this.msgs);
    // Drawn last, so that the menu covers everything else.
    if (this.paused) this.pause.draw(g, W, H);
  }

  /** Whoever has hardly fought yet sees what his keys are, until he has used them for a while. */
  private drawFirstKeys(): void {
    const { ui, args, practice } = this;
    const { save, W, H, S } = ui;
    // Sums the fights counted for all fighters. The hint is gone after more than two, after a
    // cleared game, or after 1500 frames of this fight.
    const fights = Object.values(save.plays).reduce((sum, count) => sum + count, 0);
    if (practice || save.clears || fights > 2 || !args.p[0].human || this.frames > 1500 || this.endT >= 0) return;
    const { p1 } = save.keys;
    const walk = [p1.left, p1.right].map(keyText).join(' ');
    const hands = [p1.b1, p1.b2].map(keyText).join(' ');
    const legs = [p1.b3, p1.b4].map(keyText).join(' ');
    const text = `${walk} идти · ${hands} руки · ${legs} ноги · ${keyText(p1.down)} присесть · F1 все приёмы`;
    ui.panel({ x: W / 2 - 215 * S, y: H - 62 * S, w: 430 * S, h: 26 * S }, { cut: 6, lw: 1 });
    ui.text({ text, x: W / 2, y: H - 45 * S, size: 12.5 * S, color: '#fff0d0' }, { align: 'center', most: 416 * S });
  }

  private drawMoveNames(): void {
    const { ui, lastMove } = this;
    const { W, H, S } = ui;
    if (this.practice) return;
    // The first side's move stands on the left, the second's on the right. `t` falls from 70, and
    // the text fades over the last 20 steps: at 10 it is half transparent.
    lastMove.forEach(({ name, t }, at) => {
      if (!t || !name) return;
      const align = at ? 'right' : 'left';
      ui.text(
        {
          text: name,
          x: at ? W - 16 * S : 16 * S,
          y: H - 16 * S,
          size: 13 * S,
          color: `rgba(255,230,180,${Math.min(1, t / 20)})`,
        },
        { align, outline: 3 * S },
      );
    });
  }

  /** Without the third dimension: two shadows that one can still fight with. */
  private drawFlat(g: Pen, W: number, H: number): void {
    this.ui.bg('blue');
    // The height of the screen holds 3.2 units of the world.
    const scale = H / 3.2;
    for (const [at, item] of this.items(1).entries()) {
      const { j, pos, yaw } = item;
      // Turns a joint about the upright axis by the fighter's yaw and drops the depth. The floor
      // lies at 0.86 of the height, and y is subtracted because the canvas counts downwards.
      const point = ([x, y, z]: readonly [number, number, number]): [number, number] => [
        W / 2 + (pos.x + x * Math.cos(yaw) - z * Math.sin(yaw)) * scale,
        H * 0.86 - (pos.y + y) * scale,
      ];
      g.strokeStyle = at ? '#ff9060' : '#80c0ff';
      g.lineWidth = scale * 0.11;
      g.lineCap = g.lineJoin = 'round';
      for (const bones of [
        [j.P, j.S0, j.N, j.head],
        [j.shL, j.elL, j.waL],
        [j.shR, j.elR, j.waR],
        [j.hipL, j.knL, j.anL],
        [j.hipR, j.knR, j.anR],
      ]) {
        g.beginPath();
        for (const bone of bones) g.lineTo(...point(bone));
        g.stroke();
      }
      g.beginPath();
      // 7 radians is more than a full turn, so the circle closes.
      g.arc(...point(j.head), scale * 0.12, 0, 7);
      g.stroke();
    }
  }

  // ── Keys ──

  input(action: Action, player: number): void {
    // In a demo whatever key comes in ends it, so this stands before the other cases.
    if (this.mode === 'demo') {
      this.finish();
      return;
    }
    if (this.paused) {
      this.pause.input(action);
      return;
    }
    // The first 60 steps after the end ignore the key, so that a late press from the fight does
    // not skip the result.
    if (this.endT > 60 && (action === 'ok' || action === 'start')) {
      this.finish();
      return;
    }
    if (action === 'start' || action === 'help') this.stop(action === 'help' ? 'moves' : 'menu', player);
  }
  rawKey(code: string): boolean {
    if (this.paused || this.mode === 'demo') return false;
    // Escape and P stop a fight, also when somebody has another key for it.
    const isBound = this.ui.menuActionFor(code)?.action;
    // Escape stops the fight whatever it is bound to; P does so just while it has no action of its
    // own. True tells the caller that the key is used up.
    if (code !== 'Escape' && !(code === 'KeyP' && !isBound)) return false;
    this.stop('menu', 0);
    return true;
  }
  stop(view: 'menu' | 'moves', player: number): void {
    // Step() does nothing from here on until the pause takes the flag back.
    this.paused = true;
    this.pause.open(view, player);
    this.ui.audio.play('ok');
  }
  click(x: number, y: number): void {
    if (this.mode === 'demo') this.finish();
    else if (this.paused) this.pause.click(x, y);
    else if (this.endT > 60) this.finish();
  }
  hover(x: number, y: number): void {
    if (this.paused) this.pause.hover(x, y);
  }

  /**
   * The extra fields win over the measured ones, so a caller can add `quit` or `charsel`.
   */
  finish(more: Partial<FightEnd> = {}): void {
    this.args.onEnd({ ...this.result, ...more });
  }
  keep(): void {
    // Before the match is decided the result is marked as quit; once it is decided, it counts as
    // it stands.
    this.args.keep?.({ ...this.result, ...(this.endT < 0 && { quit: true }) });
  }
  private get result(): FightEnd {
    const { match, frames } = this;
    // Read afresh on each call, so it holds the state of this moment.
    return {
      winner: match.matchWinner,
      hp: match.fs.map(({ hp }) => hp),
      maxHp: match.fs.map(({ maxHp }) => maxHp),
      frames,
    };
  }
}
