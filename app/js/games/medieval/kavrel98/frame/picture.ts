/*
 * Turns the state of play into one rendered frame. draw lets the shake fade, steps the effects,
 * picks a viewpoint, gathers the lights and builds one shot record; the renderer begins with that
 * record, the models are shown, and the same record closes the frame together with the sprites.
 * The viewpoint goes by rank: the free camera, the fitting chair, third person, and last the
 * player's own eyes. jolt only raises the shake, which the following frames turn into a wobble of
 * yaw and pitch.
 */
import { clamp } from '#lib/numbers.ts';
import * as Weather from '../land/weather.ts';
import type { Fitting } from '../play/acts.ts';
import * as Acts from '../play/acts.ts';
import type { Place } from '../types.ts';
import type { UI } from '../ui.ts';
import type { LightRecord, Renderer } from '../view/render.ts';
import { Show } from '../view/show.ts';
import { smokes } from './smokes.ts';

interface Eye {
  pos: Place;
  yaw: number;
  pitch: number;
  roll: number;
}

/** What the player's eyes see. */
export class Picture {
  readonly renderer: Renderer;
  private readonly ui: UI;
  private readonly show: Show;
  private shake = 0;

  constructor(ui: UI, renderer: Renderer) {
    this.ui = ui;
    this.renderer = renderer;
    this.show = new Show(renderer);
  }

  /** He has been struck. */
  jolt(power: number): void {
    // The stronger jolt wins and they do not add up, so a row of light blows cannot build into a
    // wild swing.
    this.shake = Math.max(this.shake, power);
  }

  private eye(): Eye {
    const { ui } = this;
    const { S, W } = ui.play!;
    const { mv, fight } = S.player;
    if (ui.free) return { pos: ui.free, yaw: ui.yaw, pitch: ui.pitch, roll: 0 };
    if (ui.fitting) return this.chairView(ui.fitting);
    const tremble = this.shake * 0.03;
    const [wx, wy] = [Math.sin(ui.time * 61) * tremble, Math.cos(ui.time * 47) * tremble];
    const isDown = fight.down !== null;
    if (ui.mode === 'third' && !isDown) {
      const [s, c] = [Math.sin(ui.yaw), Math.cos(ui.yaw)];
      const far = 3.2;
      const at: Place = [
        mv.pos[0] - s * far * Math.cos(ui.pitch) + c * 0.5,
        mv.pos[1] + mv.eye + 0.25 - Math.sin(ui.pitch) * far,
        mv.pos[2] + c * far * Math.cos(ui.pitch) + s * 0.5,
      ];
      // Looking up swings the camera down behind the player, by about 1.5 at a pitch of 0.5.
      // Without this floor it would sink into rising ground.
      at[1] = Math.max(at[1], W.terrain.heightAt(at[0], at[2]) + 0.3);
      return { pos: at, yaw: ui.yaw + wx, pitch: ui.pitch + wy, roll: 0 };
    }

    const stride = S.player.anim?.phase ?? 0;
    const pace = clamp(mv.speed / 4);
    // The absolute sine lifts the head twice in a stride, while the limp keeps the sign and so
    // leans one way and then the other. Both scale with pace: half at a speed of 2, nothing when
    // standing still.
    const bob = Math.abs(Math.sin(stride * 2 * Math.PI)) * 0.045 * pace;
    const limp = Acts.limp(S.player) * Math.sin(stride * 2 * Math.PI) * 0.03 * pace;
    // The fall stops at 1.3, reached when `lain` is about 0.54; the 0.22 below keeps the eyes
    // above the spot where the body lies.
    const sunk = isDown ? Math.min(1.3, ui.screens.defeat.lain * 2.4) : 0;
    // Whoever looks at his feet bends forward.
    const ahead = 0.07 + 0.26 * clamp(-ui.pitch - 0.35);
    const [s, c] = [Math.sin(ui.yaw), Math.cos(ui.yaw)];
    return {
      pos: [mv.pos[0] + s * ahead, mv.pos[1] + Math.max(0.22, mv.eye - sunk) + bob, mv.pos[2] - c * ahead],
      yaw: ui.yaw + wx,
      pitch: ui.pitch + wy,
      roll: limp + (isDown ? Math.min(1.2, ui.screens.defeat.lain * 1.8) : 0),
    };
  }

  /** Whoever is fitted sees himself from where the master sits, and turns a little. */
  private chairView({ angle, place }: Fitting): Eye {
    const { pos } = this.ui.play!.S.player.mv;
    const turn = angle + 0.5 * Math.sin(this.ui.time * 0.35);
    // With the 0.25 added below, a shin is looked at from 0.87 and other places from 1.5.
    const high = place?.endsWith('Shin') ? 0.62 : 1.25;
    return {
      pos: Acts.fitterEye(pos, turn, high + 0.25),
      yaw: turn,
      pitch: -0.14,
      roll: 0,
    };
  }

  draw(seconds = 0): void {
    const { ui, renderer, show } = this;
    const { play } = ui;
    if (!play) return;
    const { S } = play;
    // Fades by 3.2 a second, so a jolt of 1.5 is gone after about 0.47 seconds. A redraw with zero
    // seconds leaves it as it was.
    this.shake = Math.max(0, this.shake - seconds * 3.2);
    renderer.fx.step(seconds, play.W.terrain.meshHeightAt);
    const eye = this.eye();
    const weather = Weather.at(S);
    const night = renderer.light.night;
    const glow = ui.fitting ? Acts.fitGlow(play, ui.fitting.place, ui.time) : null;
    const lights: LightRecord[] = show.lights(S, eye.pos, ui.time, night, glow ? [glow] : []);
    const shot = this.shot(eye, weather, lights);
    renderer.begin(shot);
    // The mode stays 'first' under a free camera, in the chair and after a fall, so each of these
    // has to be ruled out here.
    const isFirst = ui.mode === 'first' && !ui.free && !S.player.fight.down && !ui.fitting;
    // Behind the menu the player's frames are left out of a shallow copy, so the live state keeps
    // its own.
    if (!(ui.screen === 'menu' && !ui.opts.shots)) show.all(S, eye.pos, isFirst);
    else show.all({ ...S, player: { ...S.player, frames: undefined } }, eye.pos, true);
    renderer.draw(
      shot,
      show.sprites(S, eye.pos, ui.time, weather, smokes(S, eye.pos, ui.time, weather, play.W.terrain.heightAt)),
    );
  }

  /**
   * Under `isSlow` a tree radius of 90 becomes 40 and one of 30 stays, unless shots are asked for.
   * A half drawn bow narrows the view by 0.08.
   */
  private shot(eye: Eye, weather: Weather.Weather, lights: LightRecord[]) {
    const { ui } = this;
    const { settings, stage } = ui;
    const { S } = ui.play!;
    const { values } = settings;
    return {
      eye: {
        ...eye,
        fov: ui.fov - (S.player.fight.draw && S.player.fight.mode === 'bow' ? 0.16 * clamp(S.player.fight.draw.t) : 0),
      },
      hour: S.hour,
      weather,
      time: ui.time,
      seed: S.seed,
      dither: values.dither,
      brightness: 0.75 + values.brightness * 0.05,
      treeRadius: ui.isSlow && !ui.opts.shots ? Math.min(40, values.treeRadius) : values.treeRadius,
      detail: ui.isSlow && !ui.opts.shots ? Math.min(1, values.detail) : values.detail,
      border: values.border,
      fogScale: ui.fogScale,
      lights,
      width: stage.view.width,
      height: stage.view.height,
    };
  }
}
