/*
 * Builds the render settings panel and the header that browses scenes. Most controls are bound
 * straight to fields of the scene's render settings or of their `mode` switches, so a press writes
 * there without further steps. Presets, the back picture and the file format need handlers of
 * their own, because they set several fields together or turn a menu row into a name. Rendering
 * itself is handed to `MW204.Render`, and the buttons for it stay in place but do nothing when
 * that is absent.
 */
import { type Box, column, panelKit, split } from '../buttons/kit.ts';
import type { RenderSettings, Scene } from '../data/types.ts';
import { isPicture } from '../files/pictures.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { addSceneMenu } from '../info/menus.ts';
import { MW204 } from '../mw204.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { okee } from '../ui/messages.ts';

/** Browses, adds and deletes scenes. */
export function sceneHeader(ctx: Ctx, _area: Area, block: Block, x: number): number {
  const next = MW204.Buts.idBrowse<Scene>(ctx, block, x, 'SC', {
    prefix: 'SCE',
    get: () => ctx.scene,
    set: (scene) => MW204.SceneOps.setScene(ctx, scene),
    addNew: () => void addSceneMenu(ctx),
    // Waits for the answer, and only then reads `ctx.scene`, so the scene that is current at that
    // moment is deleted.
    async unlink() {
      if (await okee(ctx, 'Delete current scene')) MW204.SceneOps.deleteScene(ctx, ctx.scene);
    },
  });
  // What follows in the header starts at 831 or further right: a browser that ends at 700 still
  // gives 831, one that ends at 900 gives 900.
  return Math.max(831, next);
}

/**
 * The order matters: `presets` takes the values apart by position, so each row of the table must
 * keep to it.
 */
type Preset = [xsch: number, ysch: number, xasp: number, yasp: number, size: number, speed: number];
const presetValues: Record<string, Preset> = {
  pal: [720, 576, 54, 51, 100, 25],
  def: [320, 256, 1, 1, 100, 25],
  preview: [640, 512, 1, 1, 50, 25],
  pc: [640, 480, 100, 100, 100, 25],
  pal169: [720, 576, 64, 45, 100, 25],
  pano: [36, 176, 115, 100, 100, 25],
  full: [1280, 1024, 1, 1, 100, 24],
};

/**
 * Overwrites size, pixel aspect, percentage and speed in one go; an unknown name changes nothing.
 * `yparts` and the frame range stay as they are.
 */
export function presets(r: RenderSettings, name: string): void {
  const values = presetValues[name];
  if (!values) return;
  [r.xsch, r.ysch, r.xasp, r.yasp, r.size, r.frs_sec] = values;
  // Set on each preset, so that choosing another one after the panorama also switches it off and
  // brings `xparts` back to 1.
  r.mode.panorama = name === 'pano';
  r.xparts = name === 'pano' ? 16 : 1;
}

const presetButtons = [
  ['pal', 'PAL', 'Television: 720 x 576'],
  ['def', 'Default', '320 x 256'],
  ['preview', 'Preview', '640 x 512, half the size'],
  ['pc', 'PC', 'A computer screen: 640 x 480'],
  ['pal169', 'PAL 16:9', 'Wide television'],
  ['pano', 'PANO', 'A panorama of 16 parts'],
  ['full', 'FULL', 'A large screen: 1280 x 1024'],
] as const;

/**
 * Opens the file window for a picture. The settings change later, in `onOk`, once a path has been
 * chosen.
 */
function chooseBack(ctx: Ctx): void {
  const onOk = (path: string) => {
    // The path is kept only if a picture comes of it; otherwise the former back picture and its
    // switch remain.
    if (!MW204.FileOps?.imageFromPath(ctx, path)) return;
    const { r } = ctx.scene;
    r.backbuf = path;
    // Choosing a picture also switches it on, which saves a second press on Backbuf.
    r.mode.backbuf = true;
    ctx.changed();
  };
  MW204.FileSpace?.start(ctx, { title: 'BACK PICTURE', filter: isPicture, onOk });
}

/**
 * In the order of the rows in the format menu below, because a row's position is the index into
 * this list. A new format has to go into both at the same place.
 */
const formats = ['targa', 'tgaraw', 'iris', 'jpeg', 'hamx'] as const;

export const DISPLAY_WIDTH = 760;

export function displayPanel(ctx: Ctx, _area: Area, block: Block): void {
  const { r } = ctx.scene;
  const { mode } = r;
  const kit = panelKit(ctx, block);
  const { Render } = MW204;

  block.col = COL.SALMON;
  // Adds an action button and marks it `quiet`, which `kit.but` alone leaves to the caller.
  const quiet = (box: Box, label: string, act: () => void, tip: string) => {
    kit.but(box, label, act, tip).quiet = true;
  };
  quiet([8, 78, 110, 39], 'RENDER', () => void Render?.render(ctx), 'Render what the camera sees (F12)');
  quiet([8, 46, 110, 30], 'ANIM', () => void Render?.renderAnimation(ctx), 'Render all frames (CTRL+F12)');
  block.col = COL.GREY;
  const views = column(8, 110, 75);
  const [play, show] = split(views(), 2);
  quiet(play!, 'PLAY', () => void Render?.playRendered(ctx), 'Show the rendered frames');
  quiet(show!, 'Show', () => Render?.toggleWindow(ctx), 'Show the last picture (F11)');
  quiet(views(), 'Render view', () => Render?.renderView(ctx), 'Render what the 3D window shows');

  const first = column(124, 118);
  kit.tog(first(), 'Shadows', mode, 'shadow', 'Spot lamps throw shadows');
  const [osa, blur] = split(first(), 2);
  kit.tog(osa!, 'OSA', mode, 'osa', 'Oversampling: smooth edges');
  kit.tog(blur!, 'MBLUR', mode, 'mblur', 'Motion blur: several moments in one picture');
  // The number goes to `r.osa`, apart from the switch `mode.osa` above it, so it is kept while
  // oversampling is off.
  split(first(), 4).forEach((box, at) => {
    const samples = [5, 8, 11, 16][at]!;
    kit.row(box, String(samples), r, 'osa', samples, 'Samples of each pixel, or moments');
  });
  kit.num(first(), 'Bf: ', r, 'blurfac', 0.01, 5, 0.1, 2, 'Motion blur lasts so many frames');
  kit.tog(first(), 'Gamma', mode, 'gamma', 'Soft edges keep their brightness');
  // Three values of one field, `alphamode`: choosing one replaces the other.
  const [sky, premul, key] = split(first(), 3);
  kit.row(sky!, 'Sky', r, 'alphamode', 'sky', 'The sky stands behind everything');
  kit.row(premul!, 'Premul', r, 'alphamode', 'premul', 'See-through background');
  kit.row(key!, 'Key', r, 'alphamode', 'key', 'See-through background for cutting out');

  const second = column(248, 118);
  const [edge, all] = split(second(), 2);
  kit.tog(edge!, 'Edge', mode, 'edge', 'Draws contours, as a cartoon has them');
  kit.tog(all!, 'All', mode, 'edgeAll', 'Fine contours, too');
  const [strength, ink] = split(second(), 2);
  kit.num(strength!, 'Eint ', r, 'edgeint', 0, 100, 5, 0, 'Strength of the contours in percent; 0 is full');
  kit.colour(ink!, r, ['edgeR', 'edgeG', 'edgeB'], 'Color of the contours');
  const [border, crop] = split(second(), 2);
  kit.tog(border!, 'Border', mode, 'border', 'Renders only a part: SHIFT+B in the camera view chooses it');
  kit.tog(crop!, 'Crop', mode, 'crop', 'The picture is only as large as that part');
  // Changes the switch alone. The PANO preset sets the number of parts and the picture size as
  // well.
  kit.tog(second(), 'Panorama', mode, 'panorama', 'The camera turns: each of the X parts looks straight ahead');
  const [xparts, yparts] = split(second(), 2);
  kit.num(xparts!, 'Xparts ', r, 'xparts', 1, 64, 1, 0, 'Parts beside each other');
  kit.num(yparts!, 'Yparts ', r, 'yparts', 1, 64, 1, 0, 'Parts above each other');
  // These are the same scene fields that the animation panel shows, as is the speed below, so a
  // change in one place holds in the other.
  const [from, to] = split(second(), 2);
  kit.num(from!, 'Sta ', r, 'sfra', 1, 18000, 1, 0, 'First frame of the animation');
  kit.num(to!, 'End ', r, 'efra', 1, 18000, 1, 0, 'Last frame of the animation');
  kit.num(second(), 'Frs/sec: ', r, 'frs_sec', 1, 120, 1, 0, 'Frames in a second');

  const third = column(372, 128);
  split(third(), 4).forEach((box, at) => {
    const size = [100, 75, 50, 25][at]!;
    kit.row(box, `${size}%`, r, 'size', size, 'Size of the picture');
  });
  // Free entry beside the presets: the pixel size here and the percentage above are separate
  // fields, so choosing 50% leaves X and Y as they are.
  const [width, height] = split(third(), 2);
  kit.num(width!, 'X ', r, 'xsch', 4, 2048, 1, 0, 'Width in pixels');
  kit.num(height!, 'Y ', r, 'ysch', 4, 2048, 1, 0, 'Height in pixels');
  const [xasp, yasp] = split(third(), 2);
  kit.num(xasp!, 'AspX ', r, 'xasp', 1, 200, 1, 0, 'Width of a pixel');
  kit.num(yasp!, 'AspY ', r, 'yasp', 1, 200, 1, 0, 'Height of a pixel');
  // Where the picture's window opens: nine places as on a small screen.
  for (let place = 0; place < 9; place++) {
    // Three places to a row, 20 wide and 15 high: place 7 is column 1 of row 2, at x 392 and y 47.
    const [x, y] = [372 + (place % 3) * 20, 17 + Math.floor(place / 3) * 15];
    const fields = { x, y, w: 20, h: 15, get: () => r.winpos, rowValue: place, tip: 'Where the picture opens' };
    block.add('ROW', { ...fields, set: (value: number) => void (r.winpos = value) });
  }

  const fourth = column(506, 74);
  // The handlers change the render settings of the scene that was current when the panel was
  // built.
  for (const [name, label, tip] of presetButtons) kit.but(fourth(), label, () => presets(r, name), tip);

  const fifth = column(586, 166);
  kit.text(
    fifth(),
    '',
    r,
    'pic',
    120,
    'Folder and beginning of the names of rendered frames; // is the folder of the scene',
  );
  const menu = 'Save image as%t|Targa|Targa raw|Iris|Jpeg|HamX';
  // A row that has no entry in `formats` falls back to Targa.
  const setFormat = (at: number) => {
    r.imtype = formats[at] ?? 'targa';
  };
  // A type that is not in the list gives -1, which is raised to 0, so the menu shows Targa rather
  // than no row. The cast is there for the type checker and does not change the value.
  const get = () => Math.max(0, formats.indexOf(r.imtype as 'targa'));
  const [format, extensions] = split(fifth(), 2);
  kit.menu(format!, menu, get, setFormat, 'Kind of picture');
  kit.tog(extensions!, 'Extensions', mode, 'extensions', 'Frames have the ending of their kind');
  kit.num(fifth(), 'Quality: ', r, 'quality', 10, 100, 5, 0, 'Of Jpeg pictures, in percent');
  const planes = [
    ['bw', 'BW'],
    ['rgb', 'RGB'],
    ['rgba', 'RGBA'],
  ] as const;
  split(fifth(), 3).forEach((box, at) => {
    const [value, label] = planes[at]!;
    kit.row(box, label, r, 'planes', value, 'Black and white, in color, or see-through where nothing is');
  });
  // The switch can be turned off without losing the path, since `r.backbuf` is a field of its own.
  const [back, load] = split(fifth(), 2);
  kit.tog(back!, 'Backbuf', mode, 'backbuf', 'A picture stands behind everything, in place of the sky');
  quiet(load!, 'Back picture', () => chooseBack(ctx), 'The picture that stands behind everything');
  const [fields, odd, time] = split(fifth(), 3);
  kit.tog(fields!, 'Fields', mode, 'fields', 'Every other row is half a frame later, for television');
  kit.tog(odd!, 'Odd', mode, 'odd', 'The later rows come first');
  kit.tog(time!, 'Still', mode, 'notimediff', 'Both fields show the same moment');
  kit.tog(fifth(), 'Edge Shift', mode, 'edgeShift', 'Contours lie a pixel beside their faces');
}
