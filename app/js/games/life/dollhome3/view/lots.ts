/*
 * Builds the geometry of the lots and hands it to the card, keeping the buffers of each lot until
 * something they depend on changes. meshesOf composes one text key for walls, one for the roof and
 * one for things, and rebuilds just the part whose key differs. wallHeight and isShown decide from
 * the shared Scene what is cut away in the lot one looks into. MovingParts and Picking ask these
 * two as well, so doors and clicks agree with the picture. Whatever a mesh newly comes to depend
 * on has to enter its key, or the old buffer stays.
 */
import { col, Geo, WALL_H } from '../../kit/geo.ts';
import { footprint, type Lot, type Ob, type Wall } from '../rules/world.ts';
import { FLOOR_LIST } from '../tables/build.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { Buffer, Card } from './card.ts';
import { CUT_H, computeRoofRects, doorLeaf, eaves, pieceOf, roofShape, wallGeo } from './house.ts';
import { blob, type Scene } from './scene.ts';
import type { Things } from './things.ts';

/**
 * The keys record the state from which the buffers were built; a buffer is absent until its first
 * upload.
 */
export interface LotMeshes {
  walls?: Buffer;
  roof?: Buffer;
  things?: Buffer;
  wallKey: string;
  roofKey: string;
  thingKey: string;
  blobs?: Buffer;
  /** Trees that stand before the rooms one looks into. */
  veil?: Buffer;
}

/** Each lot's walls, floors, roofs and things; of the one into which one looks, what is not cut away. */
export class Lots {
  private readonly scene: Scene;
  private readonly card: Card;
  private readonly things: Things;
  private readonly meshes = new Map<number, LotMeshes>();
  /** Counts what has changed in the house although its list of things has not. */
  thingsTick = 0;

  constructor(scene: Scene, card: Card, things: Things) {
    this.scene = scene;
    this.card = card;
    this.things = things;
  }

  /**
   * Drops the buffers while the map still holds them, then clears it. The next meshesOf finds no
   * entry and builds everything again.
   */
  forget(): void {
    for (const lot of this.meshes.values())
      for (const part of [lot.walls, lot.roof, lot.things, lot.blobs, lot.veil]) this.card.drop(part);
    this.meshes.clear();
  }

  /** Changes with whatever is built anew. */
  get key(): string {
    return [...this.meshes.values()].map(({ wallKey, thingKey, roofKey }) => wallKey + thingKey + roofKey).join();
  }

  wallHeight(wall: Wall, lotId: number): number {
    const { world, cam, focusLot, fullView, viewLv, wallMode } = this.scene;
    if (wall.fence) return 1;
    if (lotId !== focusLot || fullView || wall.lv < viewLv || wallMode === 'up') return WALL_H;
    if (wallMode === 'down') return CUT_H;
    // Takes the tile on the far side of the wall as seen by the eye. With F[1] below 0, a
    // horizontal wall at y 5 is judged by the tile at y 4: if that is indoors, the wall would hide
    // a room and is cut.
    const [x, y] =
      wall.o === 'h' ? [wall.x, cam.F[1] < 0 ? wall.y - 1 : wall.y] : [cam.F[0] < 0 ? wall.x - 1 : wall.x, wall.y];
    return world.inb(x, y) && world.indoor(x, y, wall.lv) ? CUT_H : WALL_H;
  }

  buildRoof(lot: Lot): Geo {
    const geo = new Geo(this.scene.atlas);
    const colour = col(lot.roof || '#7a4a3a');
    const style = lot.roofStyle || 'hip';
    const pitch = lot.roofPitch || 1;
    const rects = style === 'none' ? [] : computeRoofRects(this.scene.world, lot);
    for (const rect of rects) {
      const { x, y, w, h, level } = rect;
      roofShape(geo, x, y, w, h, (level + 1) * WALL_H, style, pitch, colour);
      const others = rects.filter((one) => one !== rect);
      if (style !== 'flat') eaves(geo, rect, others);
    }
    for (const piece of lot.roofPieces) {
      // Placed pieces get an empty list of neighbours for their eaves, whereas each computed
      // rectangle is given all the others.
      if (piece.style !== 'flat') eaves(geo, pieceOf(piece), [], true);
      roofShape(
        geo,
        piece.x,
        piece.y,
        piece.w,
        piece.h,
        (piece.lv + 1) * WALL_H,
        piece.style || 'hip',
        pitch,
        colour,
        true,
      );
    }
    return geo;
  }

  isShown(ob: Ob, isFocus: boolean): boolean {
    const { world, showCeil, viewLv, fullView } = this.scene;
    if (ob.held) return false;
    if (ob.layer === 'ceil') return showCeil && isFocus && ob.lv === viewLv;
    // Seen from outside, a house leaves out what stands indoors, except types that begin with rb_.
    if (!isFocus || fullView) return !world.indoor(ob.x, ob.y, ob.lv) || ob.t.startsWith('rb_');
    if (ob.lv > viewLv) return false;
    // A thing on a wall goes when its wall is cut, or it would hang in the air.
    const wall = ob.layer === 'wall' ? world.wallOfSlot(ob.x, ob.y, ob.r, ob.lv) : null;
    return !wall || this.wallHeight(wall, ob.lot) >= WALL_H;
  }

  /** Whether it stands between the eye and a room. */
  private isBefore(ob: Ob): boolean {
    const { world, cam } = this.scene;
    const { F } = cam;
    for (const high of [1.6, 2.6, 3.6])
      for (const share of [0.35, 0.7, 1]) {
        // The length along F, which slopes down, from this height to the ground. From 1.82 with
        // F[2] at -0.5 it is 3.64, and an F[0] of 0.6 then moves the tested point by about 2.2
        // tiles.
        const away = (high * share) / -F[2];
        if (world.indoor(Math.floor(ob.x + 0.5 + F[0] * away), Math.floor(ob.y + 0.5 + F[1] * away))) return true;
      }
    return false;
  }

  meshesOf(lot: Lot): LotMeshes {
    const { world, cam, sky, viewLv, wallMode, showRoofs, showCeil, atlas } = this.scene;
    let meshes = this.meshes.get(lot.id);
    if (!meshes) this.meshes.set(lot.id, (meshes = { wallKey: '', roofKey: '', thingKey: '' }));
    const isFocus = lot.id === this.scene.focusLot && !this.scene.fullView;
    const { isNight } = sky;
    // Just the signs of the view direction count, so a turning camera causes a rebuild when it
    // passes an axis and not at every step.
    const side = `${cam.F[0] < 0}${cam.F[1] < 0}`;
    const view = isFocus ? `${viewLv}${wallMode}${side}` : 'all';
    const wallKey = `${world.wallVersion}|${view}|${isNight}`;
    if (meshes.wallKey !== wallKey) {
      meshes.wallKey = wallKey;
      const g = new Geo(atlas);
      for (const wall of world.walls) {
        if (!wall || wall.lot !== lot.id || (isFocus && wall.lv > viewLv)) continue;
        const height = this.wallHeight(wall, lot.id);
        // A fixed pattern for the night: three of five remainders pass. Wall 2,1 of lot 4 gives 21
        // % 5 = 1 and passes, wall 3,1 gives 28 % 5 = 3 and does not. It stays the same at every
        // rebuild.
        wallGeo(g, wall, height, isNight && !isFocus && (wall.x * 7 + wall.y * 3 + lot.id) % 5 < 3);
        // Doors of other houses are built shut into the wall mesh. In the lot one looks into they
        // are left to MovingParts, which opens them.
        if (!isFocus && wall.door) doorLeaf(g, wall, 0, height);
      }
      for (let lv = 1; lv <= (isFocus ? viewLv : world.L - 1); lv++) this.storey(g, lot, lv);
      meshes.walls = this.card.upload(g, meshes.walls);
    }
    const hasRoof = !isFocus || showRoofs;
    const roofKey = hasRoof
      ? `${world.wallVersion}|${lot.roof}${lot.roofStyle}${lot.roofPitch}|${lot.roofPieces.length}`
      : 'none';
    if (meshes.roofKey !== roofKey) {
      meshes.roofKey = roofKey;
      // A hidden roof is replaced by an empty array, so the old one does not linger in its buffer.
      meshes.roof = this.card.upload(hasRoof ? this.buildRoof(lot) : new Float32Array(0), meshes.roof);
    }
    // For other lots the tick is held at 0, so that it rebuilds nothing but the house one looks
    // into.
    const thingKey = `${world.changes.get(lot.id) ?? 0}|${view}|${isNight}|${isFocus ? this.thingsTick : 0}|${showCeil}`;
    if (meshes.thingKey !== thingKey) {
      meshes.thingKey = thingKey;
      const g = new Geo(atlas);
      const blobs = new Geo(atlas);
      const veil = new Geo(atlas);
      for (const ob of world.eachInLot(lot.id)) {
        // Flames are left out because MovingParts adds them from the list of fires.
        if (ob.t === 'fire' || !this.isShown(ob, isFocus)) continue;
        this.things.stamp(isFocus && OBJECTS[ob.t]!.tree && this.isBefore(ob) ? veil : g, ob, isNight);
        if (ob.layer !== 'occ' || ob.t.startsWith('rb_')) continue;
        const [w, d] = footprint(OBJECTS[ob.t]!, ob.r);
        const [cx, cy, z] = this.things.standing(ob, OBJECTS[ob.t]!);
        // A footprint of 2 by 1 gives 1.24 by 0.62, so the shadow reaches a little past the edges
        // of the thing.
        blob(blobs, cx, cy, w * 0.62, d * 0.62, 0.4, z);
      }
      meshes.things = this.card.upload(g, meshes.things);
      meshes.blobs = this.card.upload(blobs, meshes.blobs);
      meshes.veil = this.card.upload(veil, meshes.veil);
    }
    return meshes;
  }

  /** The floors of an upper storey, with the edge of the slab. */
  private storey(g: Geo, lot: Lot, lv: number): void {
    const { world } = this.scene;
    const z = lv * WALL_H + 0.012;
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++) {
        const floor = world.floorAt(x, y, lv);
        if (!floor) continue;
        g.quad([x, y + 1, z], [x + 1, y + 1, z], [x + 1, y, z], [x, y, z], '#ffffff', {
          n: [0, 0, 1],
          cell: `fl_${FLOOR_LIST[floor]}`,
        });
        // Each side of the tile with its neighbour, the two ends of the edge and the outward
        // normal. A strip 0.2 deep is drawn where the neighbour has no floor, so inner edges cost
        // nothing.
        for (const [nx, ny, a, b, n] of [
          [x, y + 1, [x, y + 1], [x + 1, y + 1], [0, 1, 0]],
          [x, y - 1, [x, y], [x + 1, y], [0, -1, 0]],
          [x + 1, y, [x + 1, y], [x + 1, y + 1], [1, 0, 0]],
          [x - 1, y, [x, y], [x, y + 1], [-1, 0, 0]],
        ] as const)
          if (!world.floorAt(nx, ny, lv))
            g.quad([a[0], a[1], z - 0.2], [b[0], b[1], z - 0.2], [b[0], b[1], z], [a[0], a[1], z], '#cfc6b4', { n });
      }
  }
}
