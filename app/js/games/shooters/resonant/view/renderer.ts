/*
 * Draws one frame of a world, from the player's eyes or from a chosen spot. Its draw method first
 * has prepare rebuild the sign pictures and the wall mesh if their keys have changed, then sets
 * the camera and the frustum test by which later steps skip what is out of sight. Walls go first,
 * since their call carries the values shared by the whole frame; solid things follow, then glass,
 * specks and the hands. Things are lit from the same LightMap that lit the walls, while pulseOf
 * and flashOf work out the changing light from the state of the world.
 */
import { type Camera, cameraMatrix, frustum } from '#lib/gpu/camera.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer, type Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import type { Door } from '../rules/core.ts';
import type { Enemy } from '../rules/enemies.ts';
import type { Level, Prop } from '../rules/level.ts';
import type { World } from '../rules/world.ts';
import { drawEnemy } from './bodies.ts';
import { type Light, LightMap } from './light.ts';
import { hasModel, type ModelName, modelOf } from './models.ts';
import { fragmentSource, vertexSource } from './shaders.ts';
import { signPainter } from './signs.ts';
import { surfacePainters } from './surfaces.ts';
import { inputs, pack, wallsOf } from './walls.ts';

export interface Show {
  /** Of the whole picture, as the player has set it. */
  brightness: number;
  isEnglish: boolean;
  /** Looks from here instead of through the player's eyes, without his hands. */
  from?: { x: number; y: number; z: number; angle: number; pitch: number } | undefined;
}

/** Draws a world and never changes it. */
export class View {
  readonly r: Renderer;
  private readonly tool: Tool;
  private readonly sprites: Sprites;
  /**
   * Filled by meshOf on first use, so a model is packed and uploaded once and then shared by all
   * that is drawn with it.
   */
  private readonly meshes = new Map<ModelName, OwnMesh>();
  private walls: OwnMesh | undefined;
  private pictures: Texture | undefined;
  private lights: LightMap | undefined;
  /**
   * This and the next two are the keys of what has been built. They start with values that no real
   * level or language gives, so the first frame builds everything.
   */
  private shownLevel: Level | undefined;
  private shownLamps = '';
  private shownSigns = '';
  /**
   * Replaced in each draw, before anything asks isNear; it must fit the camera of the current
   * frame.
   */
  private sees: (at: readonly number[], radius: number) => boolean = () => true;

  constructor(canvas: HTMLCanvasElement, onRestored: () => void) {
    this.r = new Renderer(canvas, { onRestored });
    this.tool = new Tool(this.r, vertexSource, fragmentSource);
    this.sprites = new Sprites(this.r);
  }

  dispose(): void {
    this.r.dispose();
  }

  /**
   * With `from` set there is no bob, no torch and no hands, but the tilt and the shake stay. The
   * order of the calls matters: prepare provides the walls, pictures and lights that the rest
   * takes for granted with `!`.
   */
  draw(world: World, { brightness, isEnglish, from }: Show): void {
    const { r, tool } = this;
    const { player, level } = world;
    this.prepare(world, isEnglish);
    const bob = from ? 0 : Math.sin(player.walked * 3.3) * 0.028 * (1 - player.low);
    const eye = from ? [from.x, from.y, from.z] : [player.x, world.eyeHeight() + bob, player.z];
    const { angle, pitch } = from ?? player;
    // Angle 0 looks along -z and a quarter turn looks along +x; a positive pitch looks up. The
    // length is 1, as the torch cone in the shader expects.
    const ahead = [Math.sin(angle) * Math.cos(pitch), Math.sin(pitch), -Math.cos(angle) * Math.cos(pitch)];
    // The dead tilt over by up to 0.9 radians and stay so. The living wobble from side to side,
    // less and less, until player.hurt reaches 0.3.
    const roll = world.isDead
      ? Math.min(1, player.hurt) * 0.9
      : Math.sin(player.hurt * 20) * Math.max(0, 0.3 - player.hurt) * 0.12;
    // A pistol shot has a strength of 1.3 and so never shakes the view; fire does while its life
    // is above about 0.47, as 0.47 * 3 = 1.41.
    const shake = flashOf(world)[3]! > 1.4 ? Math.sin(world.time * 47) * 0.012 : 0;
    const low = world.isDead ? Math.min(1.2, player.hurt * 1.4) : 0;
    // The eye sinks by up to 1.2 after death, but is kept 0.25 above zero so that it does not end
    // up in the floor.
    eye[1] = Math.max(0.25, eye[1]! - low);
    const at = [eye[0]! + ahead[0]!, eye[1]! + ahead[1]!, eye[2]! + ahead[2]!];
    const camera: Camera = { eye, at, fov: 62, near: 0.04, far: 80, roll: roll + shake };
    // A canvas with no height yet would otherwise divide by zero.
    const aspect = r.canvas.width / Math.max(1, r.canvas.height);
    this.sees = frustum(camera, aspect);
    // The background has the colour of the fog, so distant walls fade into it without a visible
    // edge.
    r.begin({ clear: level.fog }, camera);
    // Softly, and less than three times a second: quicker flashes can harm who looks at them.
    const blink = world.flicker > 0 ? 0.62 + 0.38 * Math.cos(world.time * 15) : 1;
    // Later draws pass only what differs from this. The walls need no model matrix or light of
    // their own: they are already in world coordinates and carry their light in the vertices.
    const common = {
      camera: cameraMatrix(camera, aspect),
      eye,
      ahead,
      pictures: this.pictures!,
      pulse: pulseOf(world),
      dim: blink,
      torch: player.lamp && !from ? 1 : 0,
      fog: [...level.fog, level.number === 1 ? 0.055 : 0.022],
      flash: flashOf(world),
      gain: brightness,
      alpha: 1,
      own: [0, 0, 0, 0],
      model: M4.ident(),
    };
    tool.draw(this.walls!, common);
    this.drawThings(world);
    this.drawGlass(world);
    this.drawSpecks(world, camera);
    if (!from && !world.isDead) this.drawHands(world, aspect);
  }

  /** Signs in the machine's language, and walls in the light of the lamps that burn. */
  private prepare({ level, lit }: World, isEnglish: boolean): void {
    // Two caches with separate keys: pictures depend on the level number and the language, walls
    // on the level object and the lamps. The pictures must come first, because the check for the
    // walls may return early.
    const { r, tool } = this;
    const signs = [...new Set(level.signs.map(({ picture }) => picture))];
    const wanted = `${level.number} ${isEnglish}`;
    if (wanted !== this.shownSigns) {
      this.shownSigns = wanted;
      if (this.pictures) r.freeTexture(this.pictures);
      // Every name comes from level.signs, so find cannot fail. Where several signs share a
      // picture, the shape of the first one decides for all.
      const shapeOf = (name: string) => {
        const { w, h } = level.signs.find(({ picture }) => picture === name)!;
        return w / h;
      };
      const painters = signs.map((name) => signPainter(name, shapeOf(name), isEnglish));
      // Surfaces come first, so the number that material gives is also the layer. Signs follow in
      // the order of `signs`, and wallsOf gets the same list to find them by.
      this.pictures = r.layers(256, [...surfacePainters, ...painters]);
    }
    // Compared as text, so a change inside the same array is noticed too.
    const lamps = lit.join();
    if (level === this.shownLevel && lamps === this.shownLamps) return;
    this.shownLevel = level;
    this.shownLamps = lamps;
    this.lights = new LightMap(level, lit);
    // The old mesh is released before its replacement is made; otherwise each switched lamp would
    // leave one behind.
    if (this.walls) tool.free(this.walls);
    this.walls = tool.mesh(inputs, wallsOf(level, this.lights, signs));
  }

  private meshOf(name: ModelName): OwnMesh {
    let mesh = this.meshes.get(name);
    if (!mesh) this.meshes.set(name, (mesh = this.tool.mesh(inputs, pack(modelOf(name)))));
    return mesh;
  }

  /** One model somewhere in the world. */
  readonly put = (name: ModelName, model: Matrix, own: Light, alpha = 1): void => {
    // Blending is asked for only below an alpha of 1. An arrow function keeps `this` when
    // drawEnemy gets it as a callback or drawThings takes it out of the object.
    this.tool.draw(this.meshOf(name), { model, own, alpha }, alpha < 1 ? { blend: true } : {});
  };

  private isNear({ x, z }: { x: number; z: number }, radius = 1.6): boolean {
    // Tests a ball around a point 1 above the floor, whatever the height of the thing. Too small a
    // radius makes large things vanish at the edge of the view while part of them should still
    // show.
    return this.sees([x, 1, z], radius);
  }

  private drawThings(world: World): void {
    const { put } = this;
    const lights = this.lights!;
    const place = (x: number, y: number, z: number, yaw = 0) => M4.chain(M4.translate(x, y, z), M4.rotY(yaw));
    for (const { x, y, z, body, group, color } of world.level.lamps) {
      if (body === 'none' || !this.isNear({ x, z }, 2)) continue;
      // The blinking lamp takes its state from the same pulse that lights the walls, so the two
      // switch together. Its group must also be among the lit ones.
      const isOn = world.lit.includes(group) && (group !== 'blink' || pulseOf(world)[0]! > 0.5);
      const name = `${body}${isOn ? '' : '-off'}` as ModelName;
      // A burning lamp shines in its own colour; a dark one is lit like anything else in its
      // place.
      put(name, place(x, y, z), isOn ? [color[0], color[1], color[2], 0] : lights.around(x, z));
    }
    // The index is needed to find the station, whose `body` is a position in world.props.
    for (const [index, prop] of world.props.entries()) {
      const { type, x, y, z, yaw } = prop;
      if (!hasModel(type) || !this.isNear(prop, type === 'vent' ? 7 : 2.4)) continue;
      const light = lights.around(x, z);
      const station = world.stations.find((one) => 'body' in one && one.body === index);
      // What was taken is no longer there.
      if ((type === 'fuse' || type === 'handle') && station && !station.prompt) continue;
      const isBroken = type === 'pedestal' && world.flags.has('accident');
      const turn = station?.type === 'person' ? facing(prop, world.player) : yaw;
      put(isBroken ? 'pedestal-broken' : type, place(x, y, z, turn), light);
      if (type !== 'cupboard' && type !== 'fridge') continue;
      const open = station && 'slide' in station ? station.slide : 0;
      // Read from the right: the door turns about its own origin, moves to the corner of the body
      // and then goes with the body into the world. A slide of 1 opens it by 1.9 radians, about
      // 109 degrees.
      const hinge = M4.chain(place(x, 0, z, yaw), M4.translate(-0.44, 0, 0.44), M4.rotY(-open * 1.9));
      put(`${type}-door`, hinge, light);
    }
    for (const { type, used, x, y, z } of world.pickups)
      if (!used && this.isNear({ x, z }))
        put(type, place(x, y + 0.02, z, type === 'crowbar' ? 0 : 0.5), brighter(lights.around(x, z)));
    for (const door of world.doors) if (this.isNear(door, 2.4)) this.drawDoor(door, lights.around(door.x, door.z));
    // Glass is left to drawGlass, since it has to be blended over what is already there.
    for (const { type, broken, x, z } of world.breakables)
      if (!broken && type !== 'glass' && hasModel(type) && this.isNear({ x, z }, 2))
        put(type, place(x, 0, z), lights.around(x, z));
    for (const enemy of world.enemies) if (this.isNear(enemy)) this.drawFoe(enemy, lights);
  }

  private drawFoe(enemy: Enemy, lights: LightMap): void {
    const light = brighter(lights.around(enemy.x, enemy.z), 0.05);
    // A fresh hit adds 0.9 to red, 0.27 to green and 0.18 to blue; all of it is gone once
    // enemy.hurt reaches 0.18.
    const hurt = Math.max(0, 0.18 - enemy.hurt) * 5;
    drawEnemy(enemy, [light[0] + hurt, light[1] + hurt * 0.3, light[2] + hurt * 0.2, light[3]], this.put);
  }

  private drawDoor({ type, isSteel, arenaLock, axis, slide, x, z }: Door, light: Light): void {
    const turn = axis === 'x' ? Math.PI / 2 : 0;
    const isShut = type === 'locked' || arenaLock;
    // Two equal leaves, the second turned by half a circle. Shut, their centres are 0.75 from the
    // middle; with a slide of 1 they are 2.17 away. The shift comes after the turn in the chain,
    // so leaves move along the doorway whichever axis it has.
    for (const side of [-1, 1]) {
      const along = M4.translate(side * (0.75 + slide * 1.42), 0, 0);
      const place = M4.chain(M4.translate(x, 0, z), M4.rotY(turn), along, M4.rotY(side < 0 ? 0 : Math.PI));
      this.put(isSteel ? 'door-steel' : 'door-wood', place, light);
      // A second model on each leaf tells whether the door can be opened. It gets the same matrix
      // and therefore slides along.
      this.put(isShut ? 'door-shut' : 'door-open', place, light);
    }
  }

  /** What one looks through comes last. */
  private drawGlass(world: World): void {
    const lights = this.lights!;
    for (const { type, broken, x, z } of world.breakables) {
      if (type !== 'glass' || !this.isNear({ x, z })) continue;
      const light = lights.around(x + 0.4, z);
      // The frame is solid and outlives the pane, so it is drawn even when the glass is broken.
      this.put('glass-frame', M4.translate(x, 0, z), light);
      if (!broken) this.put('glass', M4.translate(x, 0, z), brighter(light), 0.22);
    }
    for (const { kind, mood, x, y, z, angle } of world.enemies)
      if (kind === 'flask' && mood !== 'dead' && this.isNear({ x, z }))
        this.put(
          'flask-glass',
          M4.chain(M4.translate(x, y, z), M4.rotY(Math.PI - angle)),
          brighter(lights.around(x, z), 0.3),
          0.3,
        );
  }

  private drawSpecks(world: World, camera: Camera): void {
    const { sprites } = this;
    sprites.begin(camera);
    for (const { x, y, z, life, color } of world.particles) {
      // A red of exactly 1 marks fire, here and in flashOf. Any other particle given that red
      // would rise, grow large and light up the room.
      const isFire = color[0] === 1;
      const size = isFire ? 0.5 * life + 0.1 : 0.09;
      // Fire rises by up to 0.7 as its life runs out. The rest falls faster and faster: at a life
      // of 0.5 it is 0.5 ** 2 * 1.6 = 0.4 lower, but never below 0.05.
      const height = isFire ? y + (1 - life) * 0.7 : Math.max(0.05, y - (1 - life) ** 2 * 1.6);
      sprites.square([x, height, z], size, { colour: color, alpha: Math.min(1, life * 1.6), turn: life * 4 + x });
    }
    for (const { x, y, z, life } of world.drops)
      sprites.square([x, y, z], 0.17, { colour: [0.6, 1, 0.35], turn: life * 9 });
    if (world.shotAt) {
      const { x, y, z } = world.shotAt;
      sprites.square([x, y, z], 0.14, { colour: [1, 0.85, 0.5] });
    }
    sprites.draw();
  }

  private drawHands(world: World, aspect: number): void {
    const { r, tool } = this;
    const { player } = world;
    const own = brighter(this.lights!.around(player.x, player.z), player.lamp ? 0.22 : 0.08);
    const projection = M4.perspective(50, aspect, 0.02, 5);
    // The identity view puts the hands in eye space: they are placed relative to the eye, with -z
    // ahead, and have a near plane and an opening angle of their own.
    r.begin({}, { proj: projection, view: M4.ident() }, null, true);
    const sway = player.walked * 3.3;
    // Half the phase of the head's bob: the hand swings to one side and back while it dips twice,
    // once for each bob.
    const [dx, dy] = [Math.sin(sway / 2) * 0.012, Math.abs(Math.cos(sway / 2)) * -0.012];
    const blow =
      player.weapon === 'pistol' ? Math.max(0, player.rest - 0.08) * 0.9 : Math.max(0, player.rest - 0.12) / 0.34;
    // For anything but the pistol, a rest going from 0.46 to 0.12 takes blow from 1 to 0, and the
    // sine makes that a swing out and back, furthest at 0.29.
    const arc = Math.sin(Math.min(1, blow) * Math.PI);
    // Zero at both ends of the 1.1 that reloading takes, and lowest, by 0.17, halfway through.
    const down = player.reloading > 0 ? Math.sin((player.reloading / 1.1) * Math.PI) * 0.17 : 0;
    const isGun = player.weapon === 'pistol';
    const place = isGun
      ? M4.chain(
          M4.translate(0.15 + dx, -0.2 + dy - down, -0.42 + blow * 0.5),
          M4.rotX(blow * 1.6 - down * 2),
          M4.rotY(0.07),
        )
      : M4.chain(
          M4.translate(0.2 + dx - arc * 0.16, -0.2 + dy + arc * 0.07, -0.46 - arc * 0.16),
          M4.rotX(-arc * 0.95),
          M4.rotZ(arc * 0.5),
          M4.rotY(0.12),
          M4.scale(player.weapon === 'mug' ? 0.74 : 0.9),
        );
    const name = `hand-${player.weapon}` as ModelName;
    // Torch and flash are off because their direction and place are in world coordinates, while
    // the hands are in those of the eye. Their light comes from `own` alone.
    tool.draw(this.meshOf(name), {
      camera: projection,
      model: place,
      own,
      alpha: 1,
      torch: 0,
      flash: [0, 0, 0, 0],
      eye: [0, 0, 0],
    });
    // Takes the matrix of the gun, so that it stays at the barrel through the kick; the other
    // values remain those of the hand.
    if (isGun && player.rest > 0.14) tool.draw(this.meshOf('flame'), { model: place });
  }
}

/**
 * Lifts the steady part of the light and leaves the share of the pulse as it was, so [0.2, 0.2,
 * 0.1, 0.5] becomes [0.34, 0.34, 0.24, 0.5].
 */
const brighter = ([r, g, b, pulse]: Light, by = 0.14): Light => [r + by, g + by, b + by, pulse];

/** People turn to whoever comes close. */
function facing({ x, z, yaw }: Prop, player: { x: number; z: number }): number {
  const away = Math.hypot(player.x - x, player.z - z);
  // The difference may exceed half a circle; sine and cosine bring it back to the shorter way.
  // From a yaw of 3 to a direction of -3 it is -6, which becomes about 0.28. The turn starts at a
  // distance of 4.2, is half done at 3.4 and complete at 2.6.
  const way = Math.atan2(player.x - x, player.z - z) - yaw;
  return yaw + Math.atan2(Math.sin(way), Math.cos(way)) * Math.max(0, Math.min(1, (4.2 - away) / 1.6));
}

/** One lamp of the corridor blinks to schedule; after the accident, red ones take over. */
function pulseOf({ lit, time }: World): readonly number[] {
  if (!lit.includes('blink')) {
    // The negative half of the sine is cut off, so a glow of about a second is followed by an
    // equally long darkness.
    const pulse = Math.max(0, Math.sin(time * 3.1)) ** 2;
    return [pulse, 0.13 * pulse, 0.08 * pulse];
  }
  // A cycle of six seconds: on until 3.6, a short gap, on from 3.75 to 4, a flash from 4.5 to 4.6,
  // then dark to the end. A time of 9.8 gives 3.8, which is on.
  const now = time % 6;
  const isOn = now < 3.6 || (now > 3.75 && now < 4) || (now > 4.5 && now < 4.6);
  return isOn ? [1, 0.98, 0.88] : [0.06, 0.06, 0.06];
}

/** A shot or an explosion lights up what is around it: a place, and how strong it still is. */
function flashOf({ player, particles }: World): readonly number[] {
  // Fire comes before a shot, and only the first particle that burns brightly enough counts, since
  // the shader has room for one flash. Its strength goes from 3 at a life of 1 down to 0.9, where
  // it stops.
  const fire = particles.find(({ color, life }) => color[0] === 1 && life > 0.3);
  if (fire) return [fire.x, fire.y, fire.z, fire.life * 3];
  const isShot = player.weapon === 'pistol' && player.rest > 0.13 && player.reloading === 0;
  const [x, z] = [player.x + Math.sin(player.angle) * 0.6, player.z - Math.cos(player.angle) * 0.6];
  return isShot ? [x, 1.4 + player.y, z, 1.3] : [0, 0, 0, 0];
}
