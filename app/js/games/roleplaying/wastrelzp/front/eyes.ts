import type { Actor } from '../rules/actor.ts';
import { angDiff, approach, clamp } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import type { UI } from '../ui.ts';
import type { Camera } from '../view/renderer.ts';
import { wieldKind } from '../view/wield.ts';

/** How far the camera keeps from a place that is told of, in metres. */
const circle = 62;

/** Where one looks from, and where to: walking, aiming, in a talk, dead, or high above the town. */
export class Eyes {
  private readonly ui: UI;
  private readonly camera: Camera = { x: 0, y: 60, z: 0, yaw: 0, pitch: 0, fov: 1.05 };
  private yaw = 0;
  private pitch = 0;
  private isBehind = false;
  private aimed = 0;
  private isScoped = false;
  private zoom = 1;
  private walked = 0;
  private shake = 0;
  private dead = 0;
  private partner: Actor | undefined;
  private tour: { x: number; z: number; t: number } | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get cam(): Readonly<Camera> {
    return this.camera;
  }
  /** Where the player has turned his head, and whether one sees him from behind. */
  get view(): Readonly<{ yaw: number; pitch: number; third: boolean }> {
    return { yaw: this.yaw, pitch: this.pitch, third: this.isBehind };
  }
  /** From 0, the hand hangs, to 1, he looks along the barrel. */
  get aim(): number {
    return this.aimed;
  }
  get scoped(): boolean {
    return this.isScoped;
  }
  /** Who speaks, for the camera and his gestures. */
  get speaker(): Actor | undefined {
    return this.partner;
  }
  get isAway(): boolean {
    return this.tour !== undefined;
  }
  get direction(): Triple3 {
    const { yaw, pitch } = this.camera;
    return [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)];
  }

  turn(right: number, up: number): void {
    this.yaw += right;
    this.pitch = clamp(this.pitch + up, -1.5, 1.5);
  }
  /** After a door or a journey: the way the player stands. */
  lookAhead(): void {
    this.yaw = this.ui.game!.player.yaw;
    this.pitch = 0;
    this.follow(0);
  }
  /** From his eyes, or over his shoulder. */
  changeView(): void {
    this.isBehind = !this.isBehind;
  }
  jolt(by: number): void {
    this.shake = Math.min(2, this.shake + by);
  }
  stand(place: Camera): void {
    Object.assign(this.camera, place);
  }

  /** Looks at whoever speaks, until nobody does. */
  talkTo(partner: Actor | undefined): void {
    this.partner = partner;
    if (!partner) this.camera.fov = this.width;
  }
  /** Goes round a place while it is told of, until there is none. */
  goRound(place: { x: number; z: number; t: number } | undefined): void {
    this.tour = place;
  }

  private get width(): number {
    return (1.0 + this.ui.settings.fov * 0.035) / this.zoom;
  }

  takeAim(dt: number): void {
    const { ui } = this;
    const { player } = ui.game!;
    const { wv } = ui.held;
    const kind = wieldKind(wv.id ? player.weapon() : undefined);
    const mayAim =
      ui.mode === 'play' &&
      (kind === 'rifle' || kind === 'pistol') &&
      wv.k >= 1 &&
      !player.holstered &&
      player.reloading <= 0 &&
      !player.swim &&
      !player.dead;
    const wants = mayAim && ui.input.isDown('aim');
    this.aimed = approach(this.aimed, wants ? 1 : 0, dt * (wants ? 6 : 9));
    const scope = mayAim ? (player.weapon().scope ?? 0) : 0;
    this.isScoped = scope > 0 && wants && this.aimed > 0.9;
    const goal = this.isScoped ? scope : 1 + (this.isBehind ? 0.3 : 0.25) * this.aimed;
    if (this.isScoped || this.zoom > goal + 0.5) this.zoom = goal;
    else this.zoom = approach(this.zoom, goal, dt * 6);
  }

  /** Goes along with the player. */
  follow(dt: number): void {
    const { camera: cam } = this;
    const { player, cell } = this.ui.game!;
    const speed = Math.hypot(player.vx, player.vz);
    this.walked += dt * speed;
    const bob = Math.min(1, speed / 5) * (1 - this.aimed) * (this.isBehind ? 0 : 0.022);
    const eye = player.swim ? 1.5 : player.sneak ? 1.05 : 1.64;
    const high = player.y + eye;
    const y =
      dt > 0 && Math.abs(cam.y - high) < 1 ? approach(cam.y, high, dt * (6 + Math.abs(cam.y - high) * 14)) : high;
    this.shake = approach(this.shake, 0, dt * 2);
    const wild = this.shake * 0.02;
    Object.assign(cam, {
      x: player.x,
      y: y + Math.sin(this.walked * 3.5) * bob * 0.4,
      z: player.z,
      yaw: this.yaw + (Math.random() - 0.5) * wild,
      pitch: this.pitch + (Math.random() - 0.5) * wild,
      fov: this.width,
      far: cell.exterior ? 3000 : 80,
    });
    if (!this.isBehind) return;
    const way = this.direction;
    const [rx, rz] = [Math.cos(cam.yaw), Math.sin(cam.yaw)];
    const from: Triple3 = [player.x + rx * 0.45, high + 0.12, player.z + rz * 0.45];
    const back = 2.9 - this.aimed * 1.3;
    const wall = cell.cw.raycast(from, [-way[0], -way[1], -way[2]], back + 0.2);
    const away = Math.max(0.3, Math.min(back, (wall?.t ?? 99) - 0.25));
    Object.assign(cam, { x: from[0] - way[0] * away, y: from[1] - way[1] * away, z: from[2] - way[2] * away });
  }

  /** Turns to what is chosen for an aimed shot, and the player with it. */
  turnTo(wanted: { yaw: number; pitch: number }, dt: number): void {
    const ease = 1 - Math.exp(-dt * 14);
    this.yaw += angDiff(this.yaw, wanted.yaw) * ease;
    this.pitch += (wanted.pitch - this.pitch) * ease;
    Object.assign(this.ui.game!.player, { yaw: this.yaw, pitch: this.pitch });
  }
  /** While time stands or runs slowly one sees less of the world, and that larger. */
  lookClosely(): void {
    this.follow(0);
    this.camera.fov = 0.78;
  }

  fly(dt: number): void {
    const { camera: cam } = this;
    const { held: keys } = this.ui.input;
    cam.yaw = this.yaw;
    cam.pitch = this.pitch;
    const step = (keys.has('ShiftLeft') ? 120 : 25) * dt;
    const [fx, fy, fz] = this.direction;
    const go = (x: number, y: number, z: number, k: number) =>
      Object.assign(cam, { x: cam.x + x * k, y: cam.y + y * k, z: cam.z + z * k });
    if (keys.has('KeyW')) go(fx, fy, fz, step);
    if (keys.has('KeyS')) go(fx, fy, fz, -step);
    if (keys.has('KeyD')) go(Math.cos(cam.yaw), 0, Math.sin(cam.yaw), step);
    if (keys.has('KeyA')) go(Math.cos(cam.yaw), 0, Math.sin(cam.yaw), -step);
    if (keys.has('KeyE') || keys.has('Space')) cam.y += step;
    if (keys.has('KeyQ')) cam.y -= step;
  }

  /** Whoever has nothing to steer is shown something: a place from above, or the face that speaks. */
  wander(dt: number): void {
    if (this.tour) this.circleTown(dt);
    else if (this.partner) this.faceSpeaker(dt);
  }

  private circleTown(dt: number): void {
    const { tour, ui } = this;
    const { world } = ui;
    if (!tour || !world) return;
    tour.t += dt * 0.05;
    const [x, z] = [tour.x + Math.cos(tour.t) * circle, tour.z + Math.sin(tour.t) * circle];
    const y = Math.max(world.cw.groundAt(x, z, 200), world.map.groundH(tour.x, tour.z)) + 20;
    this.stand({ x, y, z, yaw: Math.atan2(tour.x - x, -(tour.z - z)), pitch: -0.3, fov: 1, far: 3000 });
  }

  private faceSpeaker(dt: number): void {
    const { camera: cam, partner } = this;
    const { game } = this.ui;
    if (!partner || !game) return;
    const { player } = game;
    const panel = partner.npcId === 'planner' && game.cell.objects.find(({ type }) => type === 'panel');
    if (panel) {
      // The machine looks through its dials.
      const [fx, fz] = [Math.sin(panel.yaw), -Math.cos(panel.yaw)];
      const at = { x: panel.x + fx * 1.5, y: 1.5, z: panel.z + fz * 1.5 };
      Object.assign(cam, at, { yaw: panel.yaw + Math.PI, pitch: -0.38, fov: 0.95 });
      return;
    }
    const face = partner.y + partner.height * 0.86;
    const yaw = Math.atan2(partner.x - player.x, -(partner.z - player.z));
    // Whoever stands too near is looked at over one's own shoulder, as far as the wall allows.
    const wall = game.cell.cw.raycast([partner.x, face, partner.z], [-Math.sin(yaw), 0, Math.cos(yaw)], 1.4);
    const near = clamp((wall?.t ?? 1.4) - 0.2, 0.45, 1.15);
    const ease = dt > 0 ? 1 - Math.exp(-dt * 6) : 1;
    const goal = { x: partner.x - Math.sin(yaw) * near, y: face + 0.02, z: partner.z + Math.cos(yaw) * near };
    cam.x += (goal.x - cam.x) * ease;
    cam.y += (goal.y - cam.y) * ease;
    cam.z += (goal.z - cam.z) * ease;
    // The words stand below, so the face is kept above the middle.
    Object.assign(cam, { yaw: yaw - 0.02, pitch: -0.17, fov: 0.82 });
    partner.yaw += Math.atan2(Math.sin(yaw + Math.PI - partner.yaw), Math.cos(yaw + Math.PI - partner.yaw)) * ease;
    this.yaw = yaw;
    this.pitch = 0;
  }

  fall(): void {
    this.dead = 0;
  }
  /** Rises from whoever lies there, going round him. */
  leaveBody(dt: number): void {
    const { camera: cam } = this;
    const { player, cell } = this.ui.game!;
    this.dead += dt;
    const turn = this.dead * 0.25;
    Object.assign(cam, {
      x: player.x + Math.cos(turn) * 3.5,
      z: player.z + Math.sin(turn) * 3.5,
      y: player.y + 2.4 + 0.3 * this.dead,
      fov: 1.05,
    });
    if (!cell.exterior) cam.y = Math.min(cam.y, 2.7);
    cam.yaw = Math.atan2(player.x - cam.x, -(player.z - cam.z));
    cam.pitch = Math.atan2(player.y + 0.3 - cam.y, 3.5);
  }
}
