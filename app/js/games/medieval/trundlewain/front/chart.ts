/*
 * Shows the valley as a painted canvas with buttons laid over it, and lets the player ride to a
 * place by clicking its name. `open` hands a body builder to `Screens`; the builder has `paint`
 * draw the picture, then lays a button over it for each place marked in `g.flags.seen`. A click
 * goes to `ride`, which leaves the decision to `travel` and turns its answer into a message.
 */
import { make } from '#lib/make.ts';
import { HALF } from '../places/map.ts';
import { canTravel, travel } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import { marker } from '../story/quests.ts';
import { bad, button } from './papers.ts';
import type { Screens } from './screens.ts';
import type { UI } from './ui.ts';

/** The valley on paper; whoever clicks on a place that he knows is driven there. */
export class Chart {
  private readonly screens: Screens;

  constructor(screens: Screens) {
    this.screens = screens;
  }

  private get ui(): UI {
    return this.screens.ui;
  }

  /**
   * Read through `Screens` at each use instead of being kept, so a game exchanged there is the one
   * that is painted.
   */
  private get g(): Game {
    return this.screens.g;
  }

  open(): void {
    const { g, ui } = this;
    ui.audio.play('page');
    const body = () => {
      const box = make('div', 'twn-map');
      const picture = make('canvas');
      Object.assign(picture, { width: 560, height: 560 });
      this.paint(picture);
      box.append(picture);
      for (const [id, { x, z, name }] of Object.entries(g.world.places)) {
        if (!g.flags.seen[id]) continue;
        const place = button(
          name,
          () => this.ride(id),
          ['corner', 'lookout', 'farm', 'upper'].includes(id) ? 'is-above' : '',
        );
        // Dividing by 12 gives a percentage of the width only while `2 * HALF` is 1200, whereas
        // `paint` takes its scale from `HALF` itself. If `HALF` changes, the 12 must change with
        // it, or the buttons drift off the picture.
        place.style.left = `${((x + HALF) / 12).toFixed(1)}%`;
        place.style.top = `${((z + HALF) / 12).toFixed(1)}%`;
        box.append(place);
      }
      return box;
    };
    this.screens.open('Долина', body, { cls: 'twn-wide twn-mapped', key: 'map' });
  }

  private paint(picture: HTMLCanvasElement): void {
    const { g, ui } = this;
    const pen = picture.getContext('2d')!;
    const size = picture.width;
    const scale = size / (2 * HALF);
    pen.fillStyle = '#d8c89a';
    pen.fillRect(0, 0, size, size);
    if (ui.renderer?.chart) {
      pen.globalAlpha = 0.72;
      pen.drawImage(ui.renderer.chart, 0, 0, size, size);
      pen.globalAlpha = 1;
    }
    pen.fillStyle = 'rgba(216, 190, 130, 0.3)';
    pen.fillRect(0, 0, size, size);
    // From here on, coordinates, radii and line widths are in world units, with the world's origin
    // at the centre of the canvas and z running downwards.
    pen.setTransform(scale, 0, 0, scale, size / 2, size / 2);
    pen.fillStyle = '#5c8ca8';
    pen.beginPath();
    pen.arc(g.world.lake.x, g.world.lake.z, g.world.lake.r, 0, 7);
    pen.fill();
    pen.strokeStyle = '#6a4222';
    pen.lineWidth = 6;
    pen.lineJoin = 'round';
    for (const { dense } of Object.values(g.world.roadPaths)) {
      pen.beginPath();
      for (const [x, z] of dense) pen.lineTo(x, z);
      pen.stroke();
    }
    const dot = (x: number, z: number, r: number, colour: string) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, z, r, 0, 7);
      pen.fill();
    };
    for (const w of g.wagons) if (w.fac === g.pf && !w.gone) dot(w.x, w.z, 8, '#3a5a90');
    const to = marker(g);
    if (to) {
      dot(to.x, to.z, 17, 'rgba(255, 180, 40, 0.5)');
      dot(to.x, to.z, 9, '#e08010');
    }
    const { x, z, yaw } = g.player;
    pen.save();
    pen.translate(x, z);
    // Yaw 0 looks towards negative z, which is up on the chart. At a yaw of π/2 the tip (0, -22)
    // turns to (22, 0) and points right.
    pen.rotate(yaw);
    pen.fillStyle = '#b02020';
    pen.strokeStyle = '#fff4d8';
    pen.lineWidth = 4;
    pen.beginPath();
    for (const [px, pz] of [
      [0, -22],
      [13, 15],
      [0, 8],
      [-13, 15],
    ] as const)
      pen.lineTo(px, pz);
    pen.closePath();
    pen.stroke();
    pen.fill();
    pen.restore();
  }

  private ride(id: string): void {
    const { g, ui } = this;
    const answer = travel(g, id);
    if (answer === 'ok') {
      this.screens.close();
      // The view has a yaw of its own, so it takes over the hero's after the ride.
      ui.yaw = g.player.yaw;
      g.msg(`${g.world.places[id]!.name}! Приехали! Выходите!`, '#c0d8ff');
    } else g.msg(answer === 'bleed' ? 'С кровью не возят! Перевяжитесь!' : 'Враги рядом! Возница передумал!', bad);
    if (canTravel(g) !== 'ok') this.screens.close();
  }
}
