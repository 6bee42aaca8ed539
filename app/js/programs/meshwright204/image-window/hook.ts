/*
 * Shows a picture with the texture coordinates of the selected faces drawn over it, and lets those
 * coordinates be selected, moved, turned and sized. The object put into `MW204.SPACES.image`
 * receives the events: presses go to `pick` or `pan`, plain keys through the `keys` table. The
 * selection is a list of names made by `nameOf`, so corners are compared as text. `frameOf`
 * converts between window and picture for drawing, picking and transforming alike. Longer actions
 * put their handlers into `ctx.modal`, and changes to coordinates are written straight into the
 * mesh.
 */
import { clamp } from '#lib/numbers.ts';
import type { Image, Mesh } from '../data/types.ts';
import { isPicture } from '../files/pictures.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import { drawBorder } from '../view3d/border-tool.ts';
import {
  type Corner,
  frameOf,
  type ImageSpace,
  nameOf,
  nearestCorner,
  sharedCorners,
  shownCorners,
} from './coordinates.ts';

/** The mesh whose faces are selected. */
const meshOf = (ctx: Ctx): Mesh | null =>
  ctx.G.f.faceselect ? ((MW204.Paint?.activeMeshOb(ctx)?.data as unknown as Mesh | undefined) ?? null) : null;

/** The picture of the active face, else the one that was chosen here. */
function imageOf(ctx: Ctx, { image }: ImageSpace): Image | null {
  const mesh = meshOf(ctx);
  // Without a mesh, an active face or an image on that face, the window's own choice is shown; a
  // missing `actface` counts as face 0.
  return mesh?.faces[mesh.actface ?? 0]?.tf?.image ?? image;
}

/**
 * Keeps the image for the window and gives it to each selected face that has a `tf`, hidden ones
 * included. Null takes the image off both.
 */
function chooseImage(ctx: Ctx, area: Area, image: Image | null): void {
  const space = area.space as ImageSpace;
  space.image = image;
  const mesh = meshOf(ctx);
  for (const face of mesh?.faces ?? []) if (face.sel && face.tf) face.tf.image = image;
  if (mesh) mesh.stamp++;
  ctx.changed();
}

function openImage(ctx: Ctx, area: Area): void {
  const onOk = (path: string) => {
    const image = MW204.FileOps?.imageFromPath(ctx, path);
    // By the time a file is chosen the area may show another space, so the record is fetched by
    // name instead of from `area.space`.
    const space = area.spaces.image as ImageSpace | undefined;
    // Only `space` is filled in here, so `chooseImage` must not read any other field of the area.
    if (image && space) chooseImage(ctx, { space } as Area, image);
  };
  MW204.FileSpace?.start(ctx, { title: 'LOAD IMAGE', filter: isPicture, onOk });
}

function goHome(ctx: Ctx, area: Area): void {
  const space = area.space as ImageSpace;
  const { pix } = imageOf(ctx, space) ?? {};
  // Leaves 12 pixels free on each side and takes the tighter direction: a window of 536 × 280 with
  // a 256 × 256 picture gives min(2, 1) = 1. The clamp also catches a window smaller than the
  // margins, where the quotient would be negative.
  const zoom = Math.min((area.winx - 24) / (pix?.w ?? 256), (area.winy - 24) / (pix?.h ?? 256));
  Object.assign(space, { x: 0, y: 0, zoom: clamp(zoom, 0.05, 8) });
  ctx.redraw(area);
}

function draw(ctx: Ctx, area: Area, r: Raster): void {
  const space = area.space as ImageSpace;
  const { win } = area;
  // Zero is what `create` sets for a window not yet fitted. It must be replaced before `frameOf`
  // is used, since `toPicture` divides by the zoomed width and height.
  if (space.zoom === 0) goHome(ctx, area);
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(108, 108, 108));
  const pix = imageOf(ctx, space)?.pix ?? null;
  const frame = frameOf(area, pix);
  const { left, low, w, h } = frame;
  if (pix) r.blit(pix, left, low, space.zoom);
  else {
    r.rect(left, low, left + w, low + h, rgb(124, 124, 124));
    for (let part = 1; part < 8; part++) {
      r.vline(Math.round(left + (w * part) / 8), low, low + h, rgb(114, 114, 114));
      r.hline(left, left + w, Math.round(low + (h * part) / 8), rgb(114, 114, 114));
    }
  }
  r.frame(Math.round(left) - 1, Math.round(low) - 1, Math.round(left + w), Math.round(low + h), rgb(0, 0, 0));
  const mesh = meshOf(ctx);
  if (mesh) drawCoordinates(r, mesh, space, frame.toScreen);
}

function drawCoordinates(
  r: Raster,
  mesh: Mesh,
  { sel }: ImageSpace,
  toScreen: (pair: readonly number[]) => [number, number],
): void {
  const active = mesh.faces[mesh.actface ?? 0];
  for (const face of mesh.faces) {
    if (!face.sel || !face.uv || face.hideFace) continue;
    const corners = face.uv.map(toScreen);
    corners.forEach(([x, y], at) => {
      // The remainder closes the outline: of three corners, corner 2 is joined to corner 0.
      const [nextX, nextY] = corners[(at + 1) % corners.length]!;
      r.line(x, y, nextX, nextY, rgb(0, 0, 0));
      // Goes over the black line just drawn, so the order of the two matters.
      r.line(x, y, nextX, nextY, face === active ? rgb(255, 255, 255) : rgb(190, 190, 200), 0x3333);
    });
  }
  for (const corner of shownCorners(mesh)) {
    // Whole pixels keep both squares centred on the same spot, the coloured one leaving a black
    // rim of one pixel.
    const [x, y] = toScreen(mesh.faces[corner[0]]!.uv![corner[1]]!).map(Math.round) as [number, number];
    r.rect(x - 2, y - 2, x + 3, y + 3, rgb(0, 0, 0));
    r.rect(x - 1, y - 1, x + 2, y + 2, sel.includes(nameOf(corner)) ? rgb(255, 255, 112) : rgb(255, 112, 255));
  }
}

type Move = 'grab' | 'rot' | 'size';

/** Moves, turns or sizes the selected coordinates until a press or a key. */
function transform(
  ctx: Ctx,
  area: Area,
  type: Move,
  from: readonly [number, number] = [...ctx.mouse],
  release = -1,
): void {
  const mesh = meshOf(ctx);
  const space = area.space as ImageSpace;
  if (!mesh) return;
  // These are the mesh's own coordinate pairs, not copies, so writing into them changes the faces.
  const pairs = shownCorners(mesh)
    .filter((corner) => space.sel.includes(nameOf(corner)))
    .map(([face, corner]) => mesh.faces[face]!.uv![corner]!);
  if (pairs.length === 0) return;
  const frame = frameOf(area, imageOf(ctx, space)?.pix ?? null);
  // The starting places on screen stay fixed. Each movement is worked out from them and not from
  // the last result, so steps do not add up, and putting back needs no other record.
  const before = pairs.map((pair) => frame.toScreen(pair));
  // The mean of the selected corners, about which they turn and grow. A place shared by two
  // selected faces counts twice.
  const middle = [0, 1].map((axis) => before.reduce((sum, place) => sum + place[axis]!, 0) / before.length) as [
    number,
    number,
  ];
  const [startX, startY] = [from[0] - middle[0], from[1] - middle[1]];
  const put = (place: (at: [number, number]) => [number, number]) => {
    for (const [at, pair] of pairs.entries()) [pair[0], pair[1]] = frame.toPicture(...place(before[at]!));
    mesh.stamp++;
    ctx.redrawAll();
  };
  const move = (x: number, y: number) => {
    const [nowX, nowY] = [x - middle[0], y - middle[1]];
    if (type === 'grab') {
      put(([px, py]) => [px + x - from[0], py + y - from[1]]);
      return;
    }
    // The pointer going from 50 to 100 pixels off the middle gives size 2. A start exactly on the
    // middle would divide by zero, so 1 stands in.
    const size = type === 'size' ? Math.hypot(nowX, nowY) / (Math.hypot(startX, startY) || 1) : 1;
    const angle = type === 'rot' ? Math.atan2(nowY, nowX) - Math.atan2(startY, startX) : 0;
    // One formula serves both kinds: sizing has angle 0, turning has size 1. A quarter turn has
    // cos 0 and sin 1, which takes an offset of (10, 0) to (0, 10).
    const [cos, sin] = [size * Math.cos(angle), size * Math.sin(angle)];
    put(([px, py]) => {
      const [dx, dy] = [px - middle[0], py - middle[1]];
      return [middle[0] + dx * cos - dy * sin, middle[1] + dx * sin + dy * cos];
    });
  };
  const putBack = () => put((at) => at);
  const end = (accept: boolean) => {
    if (accept) ctx.changed();
    else putBack();
    return true;
  };
  ctx.modal = {
    move(event) {
      move(event.x, event.y);
      return false;
    },
    // The right button puts the coordinates back; another button keeps them.
    down: ({ button }) => end(button !== 2),
    // Started by a key, `release` is −1 and letting go of a mouse button does not end it. Started
    // by a drag, it is the held button, whose release accepts.
    up: ({ button }) => button === release && end(true),
    key: ({ key }) => (key === 'ESC' ? end(false) : (key === 'RET' || key === 'SPACE') && end(true)),
    cancel: putBack,
  };
}

function dragOn(ctx: Ctx, area: Area, { x, y, button }: SuiteEvent): void {
  ctx.modal = {
    move(event) {
      // Up to 4 pixels still count as a click, so that selecting a corner does not shift it.
      if (Math.hypot(event.x - x, event.y - y) <= 4) return false;
      transform(ctx, area, 'grab', [x, y], button);
      ctx.modal?.move?.(event);
      return false;
    },
    up: () => true,
  };
}

/** Selects a corner with all that lies there; Shift adds it, or takes it away. */
function pick(ctx: Ctx, area: Area, event: SuiteEvent): void {
  const mesh = meshOf(ctx);
  const space = area.space as ImageSpace;
  if (!mesh) return;
  const frame = frameOf(area, imageOf(ctx, space)?.pix ?? null);
  const corner = nearestCorner(mesh, frame.toScreen, event.x, event.y);
  const names = corner ? [corner, ...sharedCorners(mesh, corner)].map(nameOf) : [];
  const was = corner !== null && space.sel.includes(nameOf(corner));
  if (event.shift) space.sel = was ? space.sel.filter((name) => !names.includes(name)) : [...space.sel, ...names];
  else if (!was) space.sel = names;
  if (corner) dragOn(ctx, area, event);
  ctx.redraw(area);
}

function pan(ctx: Ctx, area: Area, from: SuiteEvent): void {
  const space = area.space as ImageSpace;
  let { x, y } = from;
  ctx.modal = {
    move(event) {
      // Each movement multiplies the zoom by 1.01 per pixel upwards, so 70 pixels roughly double
      // it.
      if (event.ctrl) space.zoom = clamp(space.zoom * 1.01 ** (event.y - y), 0.05, 16);
      else {
        space.x += event.x - x;
        space.y += event.y - y;
      }
      // Must come after the use of the old place, because only the difference since the last event
      // is added.
      ({ x, y } = event);
      ctx.redraw(area);
      return false;
    },
    up: () => true,
  };
}

function selectAll(ctx: Ctx, area: Area): void {
  const mesh = meshOf(ctx);
  const space = area.space as ImageSpace;
  // Clears if anything is selected, otherwise takes all shown corners; without a mesh it can only
  // clear.
  space.sel = space.sel.length > 0 || !mesh ? [] : shownCorners(mesh).map(nameOf);
  ctx.redraw(area);
}

function border(ctx: Ctx, area: Area): void {
  const mesh = meshOf(ctx);
  const space = area.space as ImageSpace;
  if (!mesh) return;
  drawBorder(ctx, area, ({ x1, y1, x2, y2 }, button) => {
    const { toScreen } = frameOf(area, imageOf(ctx, space)?.pix ?? null);
    const inside = ([face, corner]: Corner) => {
      const [x, y] = toScreen(mesh.faces[face]!.uv![corner]!);
      return x >= x1 && x <= x2 && y >= y1 && y <= y2;
    };
    const names = shownCorners(mesh).filter(inside).map(nameOf);
    // Names inside the border are taken out first, so adding them again with the left button
    // leaves none twice. Other buttons stop here, which deselects.
    const others = space.sel.filter((name) => !names.includes(name));
    space.sel = button === 0 ? [...others, ...names] : others;
    ctx.redraw(area);
  });
}

const keys: Record<string, (ctx: Ctx, area: Area) => void> = {
  HOME: goHome,
  A: selectAll,
  B: border,
  // Leaves out `from` and `release`, so the start is where the pointer is now and a press ends the
  // move.
  G: (ctx, area) => transform(ctx, area, 'grab'),
  R: (ctx, area) => transform(ctx, area, 'rot'),
  S: (ctx, area) => transform(ctx, area, 'size'),
};

MW204.SPACES.image = {
  title: 'Image Window',
  create: (ctx): ImageSpace => ({ zoom: 0, x: 0, y: 0, image: ctx.main.list('IM')[0] ?? null, sel: [] }),
  header(ctx, area, block, x) {
    const space = area.space as ImageSpace;
    block.quiet = true;
    block.icon(ICON('home'), x, 3, 21, 22, () => goHome(ctx, area), 'Home (HOMEKEY)');
    block.quiet = false;
    const next = MW204.Buts.idBrowse<Image>(ctx, block, x + 29, 'IM', {
      get: () => imageOf(ctx, space),
      set: (image) => chooseImage(ctx, area, image),
      openNew: () => openImage(ctx, area),
      unlink: () => chooseImage(ctx, area, null),
    });
    const image = imageOf(ctx, space);
    const size = image?.pix ? `${image.pix.w} x ${image.pix.h}` : '';
    const hint = meshOf(ctx) ? '' : 'Face select mode (F) shows the coordinates of faces';
    block.label([size, hint].filter(Boolean).join('    '), next, 8);
  },
  draw,
  event(ctx, area, event) {
    const space = area.space as ImageSpace;
    if (event.type === 'down') {
      if (event.button === 1) pan(ctx, area, event);
      else pick(ctx, area, event);
      return true;
    }
    if (event.type === 'wheel') {
      // Turning towards the user shrinks by 1.2, turning away enlarges by as much. The wheel may
      // go up to 16, while `goHome` stops at 8.
      space.zoom = clamp(space.zoom * (event.button > 0 ? 1 / 1.2 : 1.2), 0.05, 16);
      ctx.redraw(area);
      return true;
    }
    // With a modifier held no entry is looked up, and the answer is false, so the key counts as
    // not taken.
    const act = event.type === 'key' && !event.ctrl && !event.alt && !event.shift ? keys[event.key ?? ''] : undefined;
    act?.(ctx, area);
    return act !== undefined;
  },
};
