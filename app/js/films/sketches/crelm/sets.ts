// Seventeen places, each a few meshes before painted cards. Every camera looks towards −z.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TextureOptions } from '#lib/gpu/renderer.ts';
import { painters } from './art.ts';
import { blindsWindow, box, camcorder, chair, cyl, drum, mesh, papasan, sedan, suv } from './props.ts';

/**
 * x, y and z, spread straight into `M4.translate`. For a card it is the middle of the picture, not
 * its foot.
 */
type Place = readonly [number, number, number];

/** A textured upright quad, and how light falls on it. */
export interface Card {
  /**
   * One unit square around its own middle, shared by many pictures; the size comes from the matrix
   * at each draw.
   */
  mesh: Mesh;
  /**
   * Drawn as glowing, without fog, and scaled by `dim`. A card without it leaves its brightness to
   * the lights and `k`.
   */
  isSeenAsPainted: boolean;
  /**
   * Drawn with blending, so whatever should show through it must already be in the frame.
   */
  isSheer: boolean;
}

/** Paintings and cards for the sets; each picture is painted once. */
export class Art {
  /** How bright painted backdrops are: nobody has lit them in the dark. */
  dim = 1;
  private readonly r: Renderer;
  /**
   * Keyed by picture, width and height. Other options are not in the key: the first call for a
   * size decides them for later ones.
   */
  private readonly textures = new Map<string, Texture>();
  private readonly cards: Record<'room' | 'backdrop' | 'sheer', Card>;

  constructor(r: Renderer) {
    this.r = r;
    // A wall is lit at its corners only: it gets enough of them.
    const wall = (own: number, cells: number) =>
      mesh(r, (b) => b.grid(cells, cells, (u, v) => b.vertex([u - 0.5, v - 0.5, 0], [0, 0, 1], [1, 1, 1, own], u, v)));
    this.cards = {
      room: { mesh: wall(0, 6), isSeenAsPainted: false, isSheer: false },
      backdrop: { mesh: wall(1, 1), isSeenAsPainted: true, isSheer: false },
      sheer: { mesh: wall(0, 2), isSeenAsPainted: false, isSheer: true },
    };
  }

  tex(key: string, size: number, options: TextureOptions = {}): Texture {
    // The height falls back to the size, so `paper` at 256 and `paper` at 256 with a height of 256
    // share one entry.
    const name = `${key} ${size} ${options.height ?? size}`;
    let texture = this.textures.get(name);
    if (!texture) {
      const painter = painters[key];
      // The sets ask for their textures while drawing, so a misspelt key throws at the first draw
      // of its set, not when the set is built.
      if (!painter) throw new Error(`Nobody paints ${key}`);
      texture = this.r.texture(size, painter, options);
      this.textures.set(name, texture);
    }
    return texture;
  }

  card = (isOfRoom: boolean): Card => (isOfRoom ? this.cards.room : this.cards.backdrop);
  cardAlpha = (): Card => this.cards.sheer;

  drawCard(card: Card, texture: Texture, at: Place, width: number, height: number, yaw = 0, pitch = 0, k = 1): void {
    // Read from the right: the square is sized, tipped, turned, then moved. With `at` [-2, 1.6,
    // -6] and 14 by 3.2 a card runs from x = -9 to 5 and from y = 0 to 3.2, so half its height as
    // y stands it on the floor.
    const place = M4.chain(M4.translate(...at), M4.rotY(yaw), M4.rotX(pitch), M4.scale(width, height, 1));
    const { isSeenAsPainted, isSheer } = card;
    // Only painted backdrops follow `dim`; lit cards get darker with the lamps and would otherwise
    // be darkened twice.
    const bright = isSeenAsPainted ? k * this.dim : k;
    // Spreading `false` adds nothing, so an option that does not apply is absent rather than set
    // to false.
    this.r.draw(card.mesh, place, {
      texture,
      tint: [bright, bright, bright],
      ...(isSeenAsPainted && { glows: true, noFog: true }),
      ...(isSheer && { blend: true }),
    });
  }
}

/**
 * Leaves the colours of a texture as they are; the last 0 means no light of its own.
 */
const white = [1, 1, 1, 0];

/** Ground that light can tell apart: a grid in place of one large square. */
function ground(b: Builder, x0: number, x1: number, z0: number, z1: number, colour: Colour, repeat = 0): void {
  // The vertices take a list of parts, so a packed number is split here: 0x4a3020 becomes 74/255,
  // 48/255 and 32/255, with 0 for own light. A list passes through unchanged.
  const paint =
    typeof colour === 'number' ? [(colour >> 16) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0] : colour;
  // Callers give the near edge as `z0` and the far one as `z1`, so `z0` is the larger. That winds
  // the squares to face up, in agreement with the normal; swapped edges would turn them over. A
  // `repeat` of 0 pins the texture to one point, which is right for plain colour.
  b.grid(12, 12, (u, v) =>
    b.vertex([x0 + (x1 - x0) * u, 0, z0 + (z1 - z0) * v], [0, 1, 0], paint, u * repeat, v * repeat),
  );
}

/**
 * Two stages: the outer call builds the meshes once, and the function it returns draws them for
 * each picture. Anything built in the inner one would be built again at every draw. The sets here
 * stand still and ignore `t`.
 */
type SetBuilder = (r: Renderer, A: Art) => (t?: number) => void;

export const BUILD = {
  drive(r, A) {
    const gravel = mesh(r, (b) => ground(b, -12, 12, 8, -14, white, 10));
    const car = mesh(r, (b) => {
      // The car is modelled along its own axis and turned here by a quarter circle and 0.12 more.
      // Each `push` needs its `pop`, or later shapes in the mesh inherit the turn.
      b.push(M4.translate(0.9, 0, -1.75), M4.rotY(Math.PI / 2 + 0.12));
      suv(b, 0x2a3446, 0x14181e);
      b.pop();
    });
    return () => {
      r.draw(gravel, null, { texture: A.tex('gravel', 256) });
      r.draw(car);
      A.drawCard(A.card(true), A.tex('houseWall', 256), [-2, 1.6, -6], 14, 3.2, 0, 0, 0.9);
      // 0.1 in front of the wall at -6, so that the two do not fight for the same depth.
      A.drawCard(A.card(true), A.tex('digits', 512), [-1.75, 2.5, -5.9], 2.8, 1.1);
      A.drawCard(A.cardAlpha(), A.tex('bushes', 256), [-3.2, 0.7, -3.4], 4.4, 1.6, 0.4);
      A.drawCard(A.cardAlpha(), A.tex('bushes', 256), [3.4, 0.8, -5.5], 6, 2);
      A.drawCard(A.card(false), A.tex('skyBlue', 64), [0, 6, -9], 30, 8);
    };
  },
  kelbrantAd(r, A) {
    const columns = mesh(r, (b) => {
      for (const x of [-1.15, 1.15]) {
        cyl(b, x, 0, -0.9, 0.16, 0.16, 2.8, 0xc8a878, 16);
        box(b, x, 2.82, -0.9, 0.4, 0.08, 0.4, 0xb89868);
      }
      // The disc spans y from 2.09 to 2.15, and the round window drawn below has its middle
      // halfway, at 2.12.
      b.at(0, 0, -0.95, () =>
        b.prism(24, 0.36, 0.36, 2.09, 0.36, 0.36, 2.15, 0xb08a50, { capBottom: false, flat: false }),
      );
    });
    return () => {
      A.drawCard(A.card(true), A.tex('parchment', 512), [0.55, 1.62, -1], 3.4, 2.4, 0, 0, 0.8);
      r.draw(columns);
      A.drawCard(A.card(false), A.tex('roundWin', 64), [0, 2.12, -0.88], 0.62, 0.62);
    };
  },
  house(r, A) {
    const room = mesh(r, (b) => {
      ground(b, -4, 4, 3, -3, 0x4a3020);
      box(b, -1.8, 0.25, -0.6, 1.9, 0.12, 0.8, 0x1a1a1a);
      box(b, -1.8, 0.42, -0.6, 1.9, 0.18, 0.8, 0xb8201a);
      box(b, -1.8, 0.72, -0.95, 1.9, 0.5, 0.15, 0xb8201a);
      b.at(1.4, 0, 0.9, () => papasan(b, 0x2a3048));
      box(b, 3.2, 1.2, -1.5, 0.6, 2.4, 1.6, 0x7a4a34);
      box(b, 3, 0.5, -1.5, 0.3, 0.7, 0.9, 0x1a1210);
      box(b, -3, 1.1, -2, 0.9, 2.2, 0.06, 0x8a6a48);
    });
    return () => {
      r.draw(room);
      A.drawCard(A.card(true), A.tex('houseWall', 256), [0, 1.6, -3], 8, 3.2);
      A.drawCard(A.card(false), A.tex('arch', 128), [0, 1.35, -2.97], 1.5, 2.5);
    };
  },
  tent(r, A) {
    const lab = mesh(r, (b) => {
      // Boxes are placed by their middle and cylinders by their foot: this top ends at 0.75 + 0.03
      // = 0.78, where the beaker below begins.
      box(b, -0.3, 0.75, 0.6, 1.4, 0.06, 0.7, 0x8a8a8c);
      // Six lumps 0.16 apart; `at % 2` puts every second one 0.12 nearer, so they lie in two
      // staggered rows.
      for (let at = 0; at < 6; at++)
        b.at(-0.7 + 0.16 * at, 0.85, 0.55 + 0.12 * (at % 2), () => b.ellipsoid(0.12, 0.06, 0.1, 8, 4, 0xe0501c));
      cyl(b, 0.25, 0.78, 0.65, 0.1, 0.1, 0.14, 0xe8e8e8, 12);
      cyl(b, 0.6, 0, -0.4, 0.3, 0.3, 1.2, 0x9a9ea2, 16);
    });
    return () => {
      r.draw(lab);
      A.drawCard(A.card(false), A.tex('tentLab', 256), [0, 1.5, -1.6], 4, 2.4);
    };
  },
  junk(r, A) {
    const steel = 0x6a5a4a;
    const tower = mesh(r, (b) => {
      for (const x of [0, 0.6]) for (const z of [0, 0.6]) cyl(b, x, 0, z, 0.03, 0.03, 8, steel, 6);
      // Rungs at 0.5, 1.3 and so on up to 7.7, which is ten levels, on the front and the back pair
      // of poles.
      for (let y = 0.5; y < 8; y += 0.8) for (const z of [0, 0.6]) box(b, 0.3, y, z, 0.6, 0.03, 0.03, steel);
      box(b, -0.4, 7.8, 0.3, 2.6, 0.12, 0.12, steel);
    });
    return () => {
      A.drawCard(A.card(false), A.tex('junkSky', 64), [0, 4, -12], 30, 14);
      // The tower is built around its own origin and moved only here, so its place can change
      // without touching the mesh.
      r.draw(tower, M4.translate(4.5, 0, -6));
    };
  },
  leather(r, A) {
    const seat = mesh(r, (b) => {
      b.ellipsoid(0.5, 0.1, 0.35, 20, 8, 0x5a2a16);
      b.at(0, 0.02, -0.38, () => b.ellipsoid(0.55, 0.3, 0.12, 20, 8, 0x4a2212));
      // Seven thin tubes from x = -0.36 to 0.36. They rise to 0.125 in the middle, just clear of
      // the cushion, whose top is at 0.1. The seat lies at the origin, which is why
      // `MARKS.leather` lowers the sitter by 0.74.
      for (let at = -3; at <= 3; at++) {
        const x = 0.12 * at;
        K.tube(
          b,
          [
            [x, 0.11, -0.3],
            [x, 0.125, 0],
            [x, 0.11, 0.3],
          ],
          [0.004, 0.004, 0.004],
          4,
          0x3a1a0c,
        );
      }
    });
    return () => {
      A.drawCard(A.card(false), A.tex('darkBokeh', 64), [0, 0.3, -1.4], 3, 2, 0, 0, 0.25);
      r.draw(seat);
    };
  },
  blinds(r, A) {
    const slats = mesh(r, (b) => blindsWindow(b, 1.6, 1.2, 16, 0xd8d6d0));
    // A mesh apart from the slats, because the sheer lettering is drawn between the two.
    const frame = mesh(r, (b) => {
      for (const s of [-1, 1]) {
        box(b, 0, 0.62 * s, 0.02, 1.7, 0.04, 0.06, 0x4a4a48);
        box(b, 0.84 * s, 0, 0.02, 0.04, 1.28, 0.06, 0x4a4a48);
      }
    });
    return () => {
      A.drawCard(A.card(false), A.tex('lot', 256), [0, 0.1, -4.5], 7, 4);
      r.draw(slats);
      // Blended over the slats and the view, so it comes after both. Its 2 to 1 shape matches the
      // 512 by 256 picture.
      A.drawCard(A.cardAlpha(), A.tex('decal', 512, { height: 256 }), [0, 0.12, 0.04], 1.5, 0.75);
      r.draw(frame);
    };
  },
  gunRoom(r, A) {
    const door = mesh(r, (b) => {
      box(b, 0.9, 1, -2, 0.9, 2.1, 0.05, 0xd8cdb8);
      // A narrow strip that stands 0.015 out of the door and parts one panel into two leaves.
      box(b, 0.9, 1, -1.97, 0.06, 2.1, 0.02, 0x8a7a64);
    });
    return () => {
      A.drawCard(A.card(true), A.tex('wallBeige', 256), [0, 1.4, -2.1], 5, 3);
      r.draw(door);
    };
  },
  hospital(r, A) {
    const bed = mesh(r, (b) => {
      box(b, 0, 0.55, 0, 1, 0.2, 2, 0xe8e8ea);
      box(b, 0, 0.9, -0.95, 1, 0.7, 0.08, 0xd0d0d2);
      box(b, 0.62, 0.75, 0.3, 0.06, 0.12, 1.2, 0xc8c8cc);
      box(b, -0.1, 0.92, 0.6, 0.9, 0.04, 0.45, 0xc8c2b8);
    });
    return () => {
      A.drawCard(A.card(true), A.tex('hospital', 256), [0, 1.4, -1.1], 4, 2.4);
      r.draw(bed);
    };
  },
  desert(r, A) {
    const sand = mesh(r, (b) => ground(b, -40, 40, 20, -40, white, 20));
    const car = mesh(r, (b) => {
      b.push(M4.translate(-2.7, 0, -6.6), M4.rotY(1.1));
      sedan(b, 0xe8e8e6, 0x2a3036);
      b.pop();
    });
    return () => {
      // The picture stands on the far edge of the sand and reaches down to 3.5 - 15 = -11.5, so no
      // gap opens at the horizon.
      A.drawCard(A.card(false), A.tex('desert', 512), [0, 3.5, -40], 120, 30);
      r.draw(sand, null, { texture: A.tex('sandTile', 128) });
      r.draw(car);
    };
  },
  kitchen(r, A) {
    const table = mesh(r, (b) => {
      box(b, 0, 0.74, 0, 2, 0.05, 1.1, 0x3a2418);
      b.at(-0.7, 0, -0.75, () => chair(b, 0xb07a40, true));
      b.at(0.3, 0, -0.85, () => chair(b, 0xb07a40, true));
      // 0.77 is just above the table top, which ends at 0.74 + 0.025 = 0.765. The cups start at
      // the same height.
      b.push(M4.translate(0.42, 0.77, -0.02), M4.rotY(-0.5));
      camcorder(b);
      b.pop();
      cyl(b, -0.35, 0.77, 0.25, 0.042, 0.042, 0.11, white, 14);
      cyl(b, -0.18, 0.77, 0.18, 0.04, 0.04, 0.1, 0x2a2a6a, 14);
    });
    return () => {
      A.drawCard(A.card(true), A.tex('kitchenWall', 256), [0, 1.5, -1.8], 5, 3);
      r.draw(table);
      // The cup has its axis at z = 0.25 and a radius of 0.042, so its front is at 0.292. The
      // picture floats 0.001 before it; move the cup and this has to follow.
      A.drawCard(A.card(true), A.tex('mug', 64, { height: 32 }), [-0.35, 0.83, 0.293], 0.08, 0.07);
    };
  },
  fence(r, A) {
    // Each post stands 2.2 further right and 0.6 further back: the first at (-3, -6), the eighth
    // at (12.4, -10.2).
    const post = (at: number): Place => [-3 + 2.2 * at, 0, -6 - 0.6 * at];
    const fence = mesh(r, (b) => {
      for (let at = 0; at < 8; at++) {
        const [x, y, z] = post(at);
        cyl(b, x, y, z, 0.05, 0.05, 1.3, 0x5a4a3a, 6);
        const [nx, , nz] = post(at + 1);
        // Eight posts have seven gaps, so no wire leaves the last one.
        if (at < 7)
          K.tube(
            b,
            [
              [x, 1, z],
              [nx, 1, nz],
            ],
            [0.006, 0.006],
            3,
            0x6a6a6a,
          );
      }
    });
    const car = mesh(r, (b) => {
      b.push(M4.translate(1.6, 0, -1.6), M4.rotY(-0.4));
      sedan(b, 0xd8d8d6, 0x2a3036);
      b.pop();
    });
    const grass = mesh(r, (b) => ground(b, -40, 40, 20, -40, white, 20));
    return () => {
      A.drawCard(A.card(false), A.tex('mountains', 512), [0, 3.5, -40], 120, 30);
      r.draw(grass, null, { texture: A.tex('grassTile', 128) });
      r.draw(fence);
      r.draw(car);
    };
  },
  hall(r, A) {
    const door = mesh(r, (b) => {
      box(b, -0.9, 1.1, -0.9, 0.9, 2.2, 0.05, 0xe8e6e0);
      // Twelve panes, three across and four up, set on the front of the door. The 0.6 in their
      // colour is light of their own, so they still show in a dark hall.
      for (let i = 0; i < 3; i++)
        for (let j = 0; j < 4; j++)
          box(b, -1.12 + 0.22 * i, 0.95 + 0.24 * j, -0.87, 0.18, 0.2, 0.01, [0.95, 0.92, 0.85, 0.6]);
    });
    return () => {
      A.drawCard(A.card(true), A.tex('houseWall', 256), [0.6, 1.4, -1], 3, 2.8);
      r.draw(door);
    };
  },
  blueRoom(r, A) {
    const room = mesh(r, (b) => {
      ground(b, -4, 4, 3, -3, 0x2a2420);
      b.at(0, 0, -1.2, () => papasan(b, 0x2a2a38));
      box(b, 0, 0.3, -0.2, 1.2, 0.05, 0.6, 0x3a2a20);
      box(b, 0.5, 0.36, -0.2, 0.2, 0.08, 0.15, 0x3a6a3a);
    });
    return () => {
      A.drawCard(A.card(true), A.tex('houseWall', 128), [0, 1.6, -2.6], 6, 3.2);
      r.draw(room);
    };
  },
  ringTable(r, A) {
    const table = mesh(r, (b) => ground(b, -0.6, 0.6, 0.4, -0.4, 0x8a8a86));
    return () => {
      r.draw(table);
      // The pitch of -π/2 lays the upright card on its back, facing up, and the yaw of 0.3 then
      // turns it on the table. The height of 0.002 keeps it from flickering against the table top.
      A.drawCard(A.card(true), A.tex('paper', 256, { height: 256 }), [0.05, 0.002, 0.02], 0.24, 0.3, 0.3, -Math.PI / 2);
    };
  },
  shelves(r, A) {
    const posts = mesh(r, (b) => {
      box(b, 0.55, 1.4, 0.4, 0.12, 2.8, 0.12, 0x1a1a1c);
      box(b, 0.4, 1, 0.45, 0.06, 2, 0.06, 0x2a2a2c);
      box(b, 0.55, 0.5, 0.5, 0.18, 0.3, 0.2, 0xb81a14);
    });
    return () => {
      // Two cards with one texture, turned towards each other to make an aisle. The pitch of 0.2
      // leans their tops towards the camera.
      A.drawCard(A.card(false), A.tex('warehouse', 512), [-0.6, 2.6, -2.8], 4.6, 5.6, 0.5, 0.2);
      A.drawCard(A.card(false), A.tex('warehouse', 512), [2.2, 2.6, -3.4], 4.6, 5.6, -0.6, 0.2);
      r.draw(posts);
    };
  },
  drums(r, A) {
    const steel = mesh(r, (b) => {
      drum(b, 0, 0.12, 0x8a8e92);
      drum(b, 0.6, 0.1, 0x9a9ea2);
      drum(b, -0.6, 0.15, 0x8a8e92);
      cyl(b, 0.36, 0, 0.45, 0.035, 0.035, 2.6, 0xa0a0a0, 8);
      // A flat lid on the middle drum; its x and z repeat those given to the first `drum`.
      b.at(0, 0.88, 0.12, () => b.ellipsoid(0.29, 0.03, 0.29, 18, 3, 0x9a9ea2));
    });
    return () => {
      A.drawCard(A.card(false), A.tex('warehouseDark', 128), [0, 1.6, -2.4], 5, 3);
      r.draw(steel);
    };
  },
} satisfies Record<string, SetBuilder>;

/**
 * Derived from the keys above, so a new set also needs an entry in `MARKS`, or the program does
 * not type-check.
 */
export type SetKey = keyof typeof BUILD;
