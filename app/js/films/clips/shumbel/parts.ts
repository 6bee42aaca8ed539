/*
 * Turns the shape builders and the painters into meshes and textures on one renderer and returns
 * them in a single object. The sets pick from it by key and pair a mesh with a texture only when
 * they draw, so one plate or floor serves several pictures. The type at the end follows from the
 * returned object, so a new key needs no second declaration.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { crowd, gear } from '../kit/stage.ts';
import {
  texBanner,
  texBricks,
  texChalk,
  texCountry,
  texCover,
  texMosaic,
  texPage,
  texPlanks,
  texRipples,
  texSchool,
  texSign,
  texStamp,
  texTiles,
  texWallpaper,
  texWhirl,
  towns,
} from './paint.ts';
import { bathroom, club, comforts, duck, type Fill, foam, room, roomWalls, rug, village, walls } from './things.ts';

const { PI } = Math;

/** All meshes and pictures. */
export function buildSets(r: Renderer) {
  const mesh = (fill: Fill): Mesh => r.build(fill);
  // Stands upright with its origin in the middle of the bottom edge. That is why the sets can lay
  // a page down or hang a banner by moving that edge.
  const plate =
    (w: number, h: number): Fill =>
    (b) =>
      b.quad([-w / 2, 0, 0], [w / 2, 0, 0], [w / 2, h, 0], [-w / 2, h, 0], [1, 1, 1, 0]);
  // Pictures with clamp are shown once, and their proportions follow the mesh: 512 by 256 for a
  // banner of 4.6 by 2.3. The floor runs its texture coordinates to 20 over 60 units, so its
  // pictures have to repeat, once every 3 units.
  return {
    room: mesh((b) => {
      room(b);
      comforts(b);
    }),
    rug: mesh(rug),
    roomWalls: mesh(roomWalls),
    village: mesh(village),
    board: mesh((b) => b.quad([-22, 0, 0], [22, 0, 0], [22, 15, 0], [-22, 15, 0], [1, 1, 1, 1])),
    bathroom: mesh(bathroom),
    duck: mesh(duck),
    walls: mesh(walls),
    foam: mesh(foam),
    club: mesh(club),
    gear: mesh(gear),
    crowdA: mesh(crowd(15)),
    crowdB: mesh(crowd(16)),
    pipe: mesh((b) => {
      // Without this the ends of the rings would wall off the pipe inside.
      const open = { capTop: false, capBottom: false };
      // Prisms are built along y, and this lays them along z. The 18 rings of length 3 then run
      // from -42 to 12, enough for the signs that travel from -34 to 8. The pop below has to match
      // this push.
      b.push(M4.rotX(PI / 2));
      for (let ring = -14; ring < 4; ring++) b.prism(20, 1.5, 1.5, ring * 3, 1.5, 1.5, ring * 3 + 3, 0xffffff, open);
      b.pop();
    }),
    floor: mesh((b) =>
      b.quad([-30, 0, 30], [30, 0, 30], [30, 0, -30], [-30, 0, -30], 0xffffff, [
        [0, 0],
        [20, 0],
        [20, 20],
        [0, 20],
      ]),
    ),
    whirl: mesh((b) => b.quad([-0.5, 0, 0.5], [0.5, 0, 0.5], [0.5, 0, -0.5], [-0.5, 0, -0.5], [1, 1, 1, 1])),
    water: mesh((b) => b.disc(1, 24, 0xffffff)),
    page: mesh(plate(0.34, 0.46)),
    book: mesh((b) => b.box(0.34, 0.05, 0.46, 0xf4ead0, { faces: { left: 0x2a5a4a, bottom: 0x2a5a4a } })),
    banner: mesh(plate(4.6, 2.3)),
    sign: mesh(plate(1, 0.3)),
    ball: mesh((b) => b.ellipsoid(1, 1, 1, 12, 8, [0.9, 0.97, 1, 0.4])),
    ripples: r.texture(128, texRipples),
    tiles: r.texture(128, texTiles('#b8dce8', '#f4f8fa', 4)),
    floorTiles: r.texture(128, texTiles('#4a8aa0', '#d8e8ec', 4)),
    wallpaper: r.texture(128, texWallpaper),
    planks: r.texture(128, texPlanks),
    bricks: r.texture(128, texBricks),
    cover: r.texture(288, texCover, { height: 384, clamp: true }),
    stamp: r.texture(288, texStamp, { height: 384, clamp: true }),
    text: r.texture(288, texPage, { height: 384, clamp: true }),
    poster: r.texture(512, texBanner, { height: 256, clamp: true }),
    school: r.texture(1024, texSchool, { height: 350, clamp: true }),
    chalk: r.texture(256, texChalk, { height: 384, clamp: true }),
    country: r.texture(1024, texCountry, { height: 350, clamp: true }),
    mosaic: r.texture(64, texMosaic, { nearest: true }),
    spiral: r.texture(128, texWhirl, { clamp: true }),
    signs: towns.map((town) => r.texture(256, texSign(town), { height: 77, clamp: true })),
  };
}

export type Parts = ReturnType<typeof buildSets>;
