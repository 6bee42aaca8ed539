import { vlen, vlerp, vsub } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Player, Vec } from '../rules/records.ts';
import { itemMesh, weaponMesh } from '../view/models.ts';
import { inSight, lookAtDead } from './camera.ts';
import { flightAt, type Look } from './flight.ts';
import { texts } from './texts.ts';
import type { UI } from './ui.ts';

const zoomedFov = 34;
const flightHint = 7;
/** Farther than this in one step was no walk. */
const farthestStep = 60;

/** Through whose eyes a match is seen, and what stands over it. */
export class Picture {
  look: Look = { pos: [0, 0, 0], yaw: 0, pitch: 0 };
  fov = 90;
  private readonly ui: UI;
  /** Where people and missiles were. */
  private readonly before = new WeakMap<object, Vec>();
  /** How high the eye was shown last. */
  private vh: number | undefined;
  private bob = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Somebody else is watched, or he has come from elsewhere. */
  jump(): void {
    this.vh = undefined;
  }

  /** Call it before each step. */
  remember({ players, projectiles }: Game): void {
    for (const { ps } of players) this.before.set(ps, ps.origin);
    for (const missile of projectiles) this.before.set(missile, missile.pos);
  }

  /** Shows all that moves between the last two steps, and puts it back. */
  show(game: Game, share: number, { seconds, isStill }: { seconds: number; isStill: boolean }): void {
    const { players, projectiles } = game;
    const stood = players.map(({ ps }) => ps.origin);
    const flew = projectiles.map(({ pos }) => pos);
    for (const { ps } of players) ps.origin = this.between(ps, ps.origin, share);
    for (const missile of projectiles) missile.pos = this.between(missile, missile.pos, share);
    try {
      if (!isStill) this.ui.fx!.projectiles(game); // Its lights last for this frame only.
      this.draw(game, seconds);
    } finally {
      for (const [at, { ps }] of players.entries()) ps.origin = stood[at]!;
      for (const [at, missile] of projectiles.entries()) missile.pos = flew[at]!;
    }
  }

  private between(thing: object, now: Vec, share: number): Vec {
    const before = this.before.get(thing);
    return before && vlen(vsub(now, before)) < farthestStep ? vlerp(before, now, share) : now;
  }

  private draw(game: Game, seconds: number): void {
    const { ui } = this;
    const me = ui.viewPlayer();
    const { view } = ui.stage;
    ui.hud.fade(seconds);
    const isPlayed = ui.mode === 'play';
    const isZoomed = isPlayed && ui.input.isDown('zoom') && me?.alive === true;
    this.fov += ((isZoomed ? zoomedFov : ui.o.fov) - this.fov) * Math.min(1, seconds * 14);
    this.look = me ? this.lookOf(game, me, seconds) : flightAt(ui.cfg!.map, ui.time - ui.followT);
    const roll = me && !me.alive ? Math.min(0.12, (game.time - me.deadTime) * 0.2) : 0;
    const size = { w: view.width, h: view.height };
    ui.scene!.draw(game, ui.fx!, { ...size, ...this.look, roll, fov: this.fov, who: me, bob: this.bob }, ui.time);
    const seen = me && isPlayed ? inSight(game, me, this.look) : undefined;
    if (seen) ui.hud.aimAt(seen.name, ui.time, game.sameTeam(seen, me!));
    this.drawHud(game, me, me && isPlayed ? this.advice(me, seconds) : undefined);
  }

  private advice(me: Player, seconds: number): string | undefined {
    const { input, opts, stage, coach } = this.ui;
    if (!input.isLocked && !input.isLockDenied && !opts.noLock) return stage.words.say(texts.takeMouse);
    return coach?.say(this.ui, me, seconds);
  }

  private lookOf(game: Game, me: Player, seconds: number): Look {
    const { ui } = this;
    // The last frag stops the match, but not the eye.
    const over = ui.mode === 'intermission' ? ui.time - ui.overT : 0;
    if (!me.alive) return lookAtDead(game, me, game.time - me.deadTime + over);
    const { origin, viewheight, velocity, onGround, yaw, pitch } = me.ps;
    if (onGround) this.bob += Math.hypot(velocity[0], velocity[1]) * seconds * 0.024;
    // Stairs lift the eye softly, all else at once.
    const eye = origin[2] + viewheight;
    const isNear = this.vh !== undefined && Math.abs(eye - this.vh) < 40 && onGround;
    this.vh = isNear ? this.vh! + (eye - this.vh!) * Math.min(1, seconds * 16) : eye;
    const isOwn = ui.mode === 'play' || ui.mode === 'paused';
    return { pos: [origin[0], origin[1], this.vh], ...(isOwn ? ui.steering.view : { yaw, pitch }) };
  }

  private drawHud(game: Game, me: Player | undefined, lesson?: string): void {
    const { ui } = this;
    const { hud, stage, o, time, mode } = ui;
    if (mode === 'cine' || mode === 'paused') {
      hud.clear();
      if (mode === 'cine' && time - ui.followT < flightHint) hud.hint(stage.words.say(texts.land));
      return;
    }
    const showStatus = me?.alive === true && mode !== 'intermission';
    const showScores = mode === 'intermission' || ui.input.isDown('scores');
    hud.draw({
      me,
      showStatus,
      time,
      game,
      around: game.world.pointContents(this.look.pos),
      map: ui.cfg!.map,
      words: stage.words,
      showScores,
      lesson,
      isWatching: mode === 'demo',
      crosshair: o.crosshair,
      gameName: ui.cfg!.serverName ?? '',
      fps: o.fps ? ui.fps : undefined,
    });
    if (!showScores) this.drawIcons(game, me, showStatus);
  }

  /** The status bar shows the things themselves. */
  private drawIcons(game: Game, me: Player | undefined, showStatus: boolean): void {
    const { hud, stage, time, scene } = this.ui;
    const k = stage.view.width / stage.hud.width;
    const turn = Math.sin(time * 1.3) * 0.3;
    for (const { kind, wp, p, x, y, w, h } of hud.icons({ me, showStatus, time, game })) {
      const area = [x * k, y * k, w * k, h * k] as const;
      if (kind === 'weapon') scene!.drawIcon(weaponMesh(wp!), ...area, 1.57 + turn, { scale: 1.2, dist: 62 });
      else if (kind === 'head') scene!.drawHead(p!.model, ...area, Math.PI + turn + (p === me ? hud.pain : 0));
      else scene!.drawIcon(itemMesh(me!.armor > 100 ? 'plate' : 'jacket'), ...area, Math.PI + turn, { scale: 1.2 });
    }
  }
}
