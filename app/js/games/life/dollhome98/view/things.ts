/*
 * Draws the things of the town as instanced quads that show pictures made by Sprites. Gathering
 * picks a batch for each visible lot and green chunk and one for the cars, and refills a batch
 * only when its key no longer matches; both drawing passes then go through the batches gathered
 * last. Pictures that are not ready are left out and queued, and the batch is filled again once
 * work has made some. The world must be set before gathering, and gathering must come before
 * drawing.
 */
import { METRICS } from '../rules/core.ts';
import { plantAt } from '../rules/garden.ts';
import { FLAG_CUT, FLAG_HIDDEN, itemFlags, roomAt } from '../rules/house.ts';
import { carSprite } from '../rules/sim.ts';
import type { Item, Lot, World } from '../rules/types.ts';
import { KINDS } from '../tables/objects.ts';
import { type Camera, RANGE } from './camera.ts';
import type { Gpu, Program } from './gl.ts';
import { groundAt } from './ground.ts';
import type { Variant } from './models.ts';
import * as shaders from './shaders.ts';
import type { Sprites } from './sprites.ts';
import type { View } from './view.ts';

/**
 * Numbers for one copy: three of position, four of the picture's place and size, and four for
 * layer, foot and room. The pushes in batch must keep this order, as the attributes are cut from
 * it.
 */
const COPY = 11;
const copyAttributes = [
  { at: 1, size: 3, isCopy: true },
  { at: 2, size: 4, isCopy: true },
  { at: 3, size: 4, isCopy: true },
];

interface Batch {
  buffer: WebGLBuffer;
  array: WebGLVertexArrayObject;
  count: number;
  key: string;
  /** Shadows lie in the same buffer, after the things. */
  shades: number;
  /**
   * False while a picture was missing at the last filling, which makes the batch watch the version
   * of the sprites.
   */
  isWhole: boolean;
}

/** Furniture, trees and cars: pictures with depth, many in one call. */
export class Things {
  sprites: Sprites;
  private readonly gpu: Gpu;
  private readonly corner: WebGLBuffer;
  private readonly sprite: Program;
  private readonly shade: Program;
  private world: World | null = null;
  private readonly batches = new Map<string, Batch>();
  private readonly greens = new Map<number, Item[]>();
  /**
   * Outdoor items by lot index, filtered when a lot is first asked for and kept until plant clears
   * them.
   */
  private readonly yards = new Map<number, Item[]>();
  /** Raised for a lot whose things look otherwise now. */
  private readonly marks = new Map<number, number>();
  /** How often the pages of pictures have been begun anew. */
  private resets = 0;
  /** What is in view now. */
  private seen: Batch[] = [];

  constructor(gpu: Gpu, sprites: Sprites, corner: WebGLBuffer) {
    this.gpu = gpu;
    this.sprites = sprites;
    this.corner = corner;
    this.sprite = gpu.program(shaders.spriteVertex, shaders.spriteFragment);
    this.shade = gpu.program(shaders.spriteVertex, shaders.shadeFragment);
  }

  show(world: World): void {
    this.world = world;
    this.begin();
  }
  begin(): void {
    // A real key contains at least one bar, so the empty one never matches and each batch is
    // filled anew when next gathered. Buffers are kept.
    for (const batch of this.batches.values()) batch.key = '';
  }
  /** Sorts what grows between the lots. */
  plant(world: World): void {
    this.world = world;
    this.greens.clear();
    this.yards.clear();
    for (const item of world.greens) {
      // Chunks are numbered row by row: the column plus the row times the chunks along one side of
      // the town. The numbers handed to gather must be counted the same way.
      const chunk =
        Math.floor(item.x / METRICS.chunk) + Math.floor(item.z / METRICS.chunk) * (METRICS.town / METRICS.chunk);
      this.greens.set(chunk, [...(this.greens.get(chunk) ?? []), item]);
    }
  }
  /**
   * The mark is part of the lot's key, so raising it refills this lot at the next gather and
   * leaves the others alone.
   */
  touch({ index }: Lot): void {
    this.marks.set(index, (this.marks.get(index) ?? 0) + 1);
  }

  /** Lays ready what can be seen of these lots and chunks. */
  gather(lots: readonly Lot[], chunks: readonly number[], camera: Camera, view: View): void {
    const { state } = view;
    // Night enters as a yes or no and the scale in hundredths, so slow changes of light or tiny
    // ones of size do not refill every batch in each frame.
    const rot = `${camera.rot}|${Math.min(camera.zoom, 2)}|${Math.round(camera.scale * 100)}|${view.night > 0.5}${view.lamps}`;
    this.seen = [
      ...lots.map((lot) => {
        const isActive = state?.house === lot.house;
        // Floor and mode matter only for the house one looks into, because only there do they
        // decide which items are hidden.
        const key = `${rot}|${isActive ? `${state!.floor}${state!.mode}` : ''}|${this.marks.get(lot.index) ?? 0}`;
        // The open house shows all its items, other lots just what stands outdoors. The open one
        // has a batch of its own, so looking in does not overwrite the outdoor batch.
        const items = isActive ? lot.house.items : this.outdoors(lot);
        return this.batch(`lot${lot.index}${isActive ? 'in' : ''}`, key, lot, items, camera, view);
      }),
      ...chunks.flatMap((at) =>
        this.greens.has(at) ? [this.batch(`green${at}`, rot, null, this.greens.get(at)!, camera, view)] : [],
      ),
      this.cars(camera, view),
    ];
  }
  private outdoors(lot: Lot): Item[] {
    let items = this.yards.get(lot.index);
    if (!items) this.yards.set(lot.index, (items = lot.house.items.filter((item) => item.outdoor)));
    return items;
  }

  private variantOf(lot: Lot | null, item: Item, isNight: boolean): [Variant, string] {
    const kind = KINDS[item.kind]!;
    // A door counts as on while it stands open; other things when switched on, or when they give
    // light and it is dark.
    const isOn =
      item.kind === 'door'
        ? (this.world!.doors.find((door) => door.item === item)?.open ?? false)
        : (item.on ?? false) || (kind.light > 0 && isNight);
    if (kind.base === 'garden') {
      const plant = plantAt(lot, item.index);
      if (!plant) return [{}, 'empty'];
      // Growth goes in quarters to keep the number of pictures small: 0.6 becomes 0.5 + 0.12 =
      // 0.62, the same as 0.7. With fruit it is 1.
      const grow = plant.fruit ? 1 : Math.floor(plant.grow * 4) / 4 + 0.12;
      return [
        { plant: { id: plant.id, grow, weeds: plant.weeds, dead: plant.dead } },
        `${plant.id}${grow}${plant.weeds}${plant.dead}`,
      ];
    }
    const burnt = item.burnt ?? false;
    // The string must tell apart all that the variant does, since Sprites finds pictures by it.
    return [{ on: isOn, burnt }, `${isOn ? 1 : 0}${burnt ? 'b' : ''}`];
  }

  /** The pictures of many things, laid ready for one call. */
  private batch(id: string, key: string, lot: Lot | null, items: readonly Item[], camera: Camera, view: View): Batch {
    const { gl } = this.gpu;
    let batch = this.batches.get(id);
    if (!batch) {
      const buffer = gl.createBuffer();
      // The four corners are shared by all batches; only the attributes that advance once a copy
      // come from the batch's own buffer.
      const array = this.gpu.array(this.corner, [{ at: 0, size: 2 }]);
      gl.bindVertexArray(array);
      this.gpu.attach(buffer, copyAttributes);
      gl.bindVertexArray(null);
      batch = { buffer, array, count: 0, key: '', shades: 0, isWhole: false };
      this.batches.set(id, batch);
    }
    // A whole batch stays valid until the pages are begun anew, so it ignores new pictures. An
    // unfinished one has the version in its key and is filled again after every run that made
    // something.
    const full = batch.isWhole ? `${key}|${this.resets}` : `${key}|${this.sprites.version}|${this.resets}`;
    if (batch.key === full) return batch;
    const things: number[] = [];
    const shades: number[] = [];
    const { house } = lot ?? {};
    const state = house && view.state?.house === house ? view.state : null;
    const unit = this.unitOf(camera);
    let isWhole = true;
    for (const item of items) {
      const flags = house ? itemFlags(house, item, state) : item.facing;
      if (flags & (FLAG_HIDDEN | FLAG_CUT)) continue;
      const [x, z] = [item.x + (lot?.x ?? 0), item.z + (lot?.z ?? 0)];
      // Room 0 is the outdoors, matching the first entry of the view's light, so it also serves
      // for greens, cars and houses seen from outside.
      const room = house && state && !item.outdoor ? roomAt(house, item.floor, item.x, item.z) : 0;
      // Things in the house stand on their storey, flat ones slightly above it so that they do not
      // coincide with the floor. All others follow the terrain.
      const y =
        lot && (room > 0 || !item.outdoor)
          ? house!.base + house!.lift + item.floor * METRICS.floorStep + (KINDS[item.kind]!.isFlat ? 0.014 : 0)
          : groundAt(this.world!.terrain, x, z);
      // Turning the camera is the same as turning the thing: facing 3 with rotation 2 gives 5 & 3
      // = 1.
      const turn = (item.facing + camera.rot) & 3;
      const [variant, variantKey] = this.variantOf(lot, item, room > 0 ? view.lamps : view.night > 0.5);
      for (const isShadow of [false, true]) {
        if (isShadow && (KINDS[item.kind]!.isFlat || KINDS[item.kind]!.isHung || item.seg || camera.zoom > 2)) continue;
        const sprite = this.sprites.get(item.kind, turn, unit, variant, variantKey, isShadow);
        // The request has queued the picture; this copy is left out for now, and the flag brings
        // the batch back here later.
        if (!sprite) {
          isWhole = false;
          continue;
        }
        (isShadow ? shades : things).push(
          x,
          y,
          z,
          sprite.x,
          sprite.y,
          sprite.w,
          sprite.h,
          sprite.layer,
          sprite.ax,
          sprite.ay,
          room,
        );
      }
    }
    gl.bindBuffer(gl.ARRAY_BUFFER, batch.buffer);
    // Shadows follow the things in one buffer, so drawBatch finds them by skipping count copies.
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([...things, ...shades]), gl.DYNAMIC_DRAW);
    // The stored key has to take the form that the next comparison will build: without the version
    // once the batch is whole. Otherwise a finished batch would be filled a second time for
    // nothing.
    Object.assign(batch, {
      count: things.length / COPY,
      shades: shades.length / COPY,
      isWhole,
      key: isWhole ? `${key}|${this.resets}` : full,
    });
    return batch;
  }

  private unitOf({ zoom, scale }: Camera): number {
    // At zoom 1 and scale 1 this is 44 / 1.414, about 31.1 pixels for a unit. The last two zooms
    // share a unit and therefore their pictures.
    return ([84, 44, 22, 22][zoom]! * scale) / Math.SQRT2;
  }

  private cars(camera: Camera, view: View): Batch {
    const items = this.world!.cars.flatMap(({ car, ride, id }): Item[] => {
      if (!car || !camera.sees(car.x - 3, car.z - 3, car.x + 3, car.z + 3, 0, 3)) return [];
      const { kind, facing } = carSprite(car.dx, car.dz, ride, id);
      // Cars are drawn with their front to the side.
      return [{ index: 0, kind, floor: 0, x: car.x, z: car.z, facing: (facing + 3) & 3, outdoor: true }];
    });
    // Cars move with time, so the time is the key and the batch is refilled whenever it advances.
    return this.batch('cars', `${view.time}`, null, items, camera, view);
  }

  private drawBatch({ array, buffer, count, shades }: Batch, isShadow: boolean): void {
    const { gl } = this.gpu;
    const many = isShadow ? shades : count;
    if (many === 0) return;
    gl.bindVertexArray(array);
    if (isShadow || count > 0) {
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      // Instanced drawing here cannot start at a later copy, so the pointers are moved instead.
      // With 10 things the shadows begin at 10 * 11 * 4 = 440 bytes.
      let offset = isShadow ? count * COPY * 4 : 0;
      for (const { at, size } of copyAttributes) {
        gl.vertexAttribPointer(at, size, gl.FLOAT, false, COPY * 4, offset);
        offset += size * 4;
      }
    }
    gl.drawArraysInstanced(gl.TRIANGLE_STRIP, 0, 4, many);
    this.gpu.draws++;
    this.gpu.tris += 2 * many;
  }

  private uniforms({ u }: Program, camera: Camera, fine: number): void {
    const { gl } = this.gpu;
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform2f(u.uSize!, camera.w, camera.h);
    // Screen pixels for one pixel of the picture. The last factor must be the one the pictures
    // were made with: 0.4 for shadows, the quality's own for things.
    gl.uniform1f(u.uRatio!, camera.unit / (this.unitOf(camera) * fine));
    this.gpu.bind(1, gl.TEXTURE_2D_ARRAY, this.sprites.color, u.uColour);
    if (u.uData) this.gpu.bind(2, gl.TEXTURE_2D_ARRAY, this.sprites.data, u.uData);
  }
  drawShadows(camera: Camera): void {
    this.gpu.gl.useProgram(this.shade.program);
    this.uniforms(this.shade, camera, 0.4);
    for (const batch of this.seen) this.drawBatch(batch, true);
  }
  draw(camera: Camera, view: View): void {
    const { gl } = this.gpu;
    const { program, u } = this.sprite;
    gl.useProgram(program);
    this.uniforms(this.sprite, camera, this.sprites.fine);
    gl.uniform3fv(u.uRooms!, view.rooms);
    gl.uniform1f(u.uRange!, RANGE);
    for (const batch of this.seen) this.drawBatch(batch, false);
  }

  /** Makes pictures that are waited for; answers whether something new can be seen. */
  work(milliseconds: number): boolean {
    const before = this.sprites.version;
    const isNew = this.sprites.work(milliseconds);
    // An ordinary run takes the version from 7 to 8; 9 means the pages were emptied on the way.
    // Places held by finished batches are then void, and the raised count changes all their keys.
    if (this.sprites.version > before + 1) this.resets++;
    return isNew;
  }
}
