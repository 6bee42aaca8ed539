/*
 * Registers the sound window, which draws a recording's wave over a ruler of frames and marks the
 * current frame. The space holds the visible range of frames, and drawing and pointer both convert
 * through it. A recording is read when the user picks a file, or at the first draw when only its
 * path is known. Dragging moves the current frame, the wheel changes the range around the pointer,
 * and HOME fits it to the recording.
 */
import { clamp } from '#lib/numbers.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from '../ui/colours.ts';
import { playSound, readSound, type SuiteSound, stopSound } from './wave.ts';

/** A recording under the frames of the animation, so that movements can follow it. */
interface SoundSpace {
  /** The frames at the left and the right end. */
  x1: number;
  x2: number;
  /** The recording on the machine's disk: the scene file only names it. */
  path: string;
  /**
   * Undefined means that reading was not tried yet, null that it is under way or failed. Drawing
   * starts a load only for undefined.
   */
  _sound?: SuiteSound | null;
}

async function load(ctx: Ctx, space: SoundSpace, path: string): Promise<boolean> {
  // Set before the wait, or each draw in the meantime would start another load. A sound that is
  // already there stays.
  space._sound ??= null;
  const sound = await readSound(ctx, path);
  // After a failure the former path and sound remain together.
  if (sound) Object.assign(space, { path, _sound: sound });
  ctx.redrawType('sound');
  return sound !== null;
}

const goHome = (ctx: Ctx, space: SoundSpace) => {
  const { sfra, efra, frs_sec } = ctx.scene.r;
  // A sound of 3.5 seconds at 24 frames a second ends at 84; with a start at 1 the range is −4 to
  // 89. The 20 frames in the next step keep the range at least 30 wide, even for an empty sound.
  const end = space._sound ? Math.ceil(space._sound.seconds * frs_sec) : efra;
  Object.assign(space, { x1: sfra - 5, x2: Math.max(end, sfra + 20) + 5 });
};

/**
 * Gives fractions of a frame; callers round as they need. With −4 to 96 over 500 pixels, pixel 250
 * is frame 46.
 */
const frameAt = ({ win, winx }: Area, { x1, x2 }: SoundSpace, x: number) => x1 + ((x - win.x1) / winx) * (x2 - x1);

function drawWave(ctx: Ctx, area: Area, r: Raster, space: SoundSpace): void {
  const { win, winy } = area;
  const { _sound: sound } = space;
  if (!sound) return;
  // The lowest 16 pixels belong to the ruler.
  const middle = win.y1 + 16 + (winy - 16) / 2;
  const height = (winy - 16) * 0.45;
  // About 100 peaks a second, so at 25 frames a second each frame has about four.
  const perFrame = sound.peaks.length / (sound.seconds * ctx.scene.r.frs_sec);
  for (let x = win.x1; x <= win.x2; x++) {
    // Frame 1 is the beginning of the sound, hence the 1 taken off.
    const from = Math.floor((frameAt(area, space, x) - 1) * perFrame);
    // At least one peak for each pixel, or a close view would have gaps.
    const to = Math.max(from + 1, Math.floor((frameAt(area, space, x + 1) - 1) * perFrame));
    if (to <= 0 || from >= sound.peaks.length) continue;
    // The start is kept from going below 0, because subarray would count a negative one from the
    // end.
    const peak = Math.max(0, ...sound.peaks.subarray(Math.max(0, from), to)) * height;
    r.vline(x, Math.round(middle - peak), Math.round(middle + peak), rgb(60, 80, 140));
  }
}

function drawFrames(ctx: Ctx, area: Area, r: Raster, space: SoundSpace): void {
  const { win, winx } = area;
  const perFrame = winx / (space.x2 - space.x1);
  // The smallest step with marks more than 44 pixels apart: at 4 pixels a frame, 10 gives only 40,
  // so 25 is taken.
  const step = [1, 2, 5, 10, 25, 50, 100, 250, 500, 1000].find((frames) => frames * perFrame > 44) ?? 2500;
  const place = (frame: number) => Math.round(win.x1 + (frame - space.x1) * perFrame);
  r.rect(win.x1, win.y1, win.x2 + 1, win.y1 + 16, rgb(140, 140, 140));
  // Begins at the first multiple of the step in view, so the labels stay on round numbers.
  for (let frame = Math.ceil(space.x1 / step) * step; frame <= space.x2; frame += step) {
    r.vline(place(frame), win.y1 + 16, win.y2, rgb(104, 104, 104));
    const label = String(frame);
    r.text('helv8', label, place(frame) - textWidth('helv8', label) / 2, win.y1 + 5, rgb(0, 0, 0));
  }
  drawWave(ctx, area, r, space);
  const now = place(ctx.scene.cfra);
  r.rect(now, win.y1, now + 2, win.y2 + 1, rgb(60, 200, 60));
}

/** The pressed pointer takes the current frame along. */
function dragFrame(ctx: Ctx, area: Area, event: SuiteEvent): void {
  const to = ({ x }: SuiteEvent) => {
    ctx.scene.cfra = clamp(Math.round(frameAt(area, area.space, x)), 1, 18_000);
    MW204.Anim?.frameChanged(ctx);
    ctx.redrawAll();
    return false;
  };
  // The press itself already moves the frame, before the pointer does.
  to(event);
  ctx.modal = { move: to, up: () => true };
}

MW204.SPACES.sound = {
  title: 'Sound',
  create(ctx): SoundSpace {
    const space = { x1: 0, x2: 1, path: '' };
    // Replaces the placeholder range; with no sound yet it follows the end of the animation.
    goHome(ctx, space);
    return space;
  },
  header(ctx, area, block, x) {
    const space = area.space as SoundSpace;
    const home = () => {
      goHome(ctx, space);
      ctx.redraw(area);
    };
    block.icon(ICON('home'), x, 3, 21, 22, home, 'Home (HOMEKEY)');
    block.col = COL.GREY;
    const onOk = async (path: string) => {
      // Only a recording that was read changes the view and counts as a change of the scene.
      if (!(await load(ctx, space, path))) return;
      home();
      ctx.changed();
    };
    const open = () => MW204.FileSpace?.start(ctx, { mode: 'load', title: 'LOAD WAV FILE', filter: /\.wav$/i, onOk });
    if (MW204.FileSpace) block.but('Load WAV', x + 30, 3, 80, 22, open, 'Load a recording');
    const { _sound: sound } = space;
    if (!sound) return;
    const play = () => playSound(ctx, sound);
    block.icon(ICON('play'), x + 118, 3, 21, 22, play, 'Play from the current frame');
    block.icon(ICON('stop'), x + 139, 3, 21, 22, () => stopSound(ctx), 'Stop');
    block.label(sound.name, x + 170, 8, 0, 14);
  },
  draw(ctx, area, r) {
    const { win } = area;
    const space = area.space as SoundSpace;
    if (space.path && space._sound === undefined) void load(ctx, space, space.path);
    r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(120, 120, 120));
    drawFrames(ctx, area, r, space);
  },
  event(ctx, area, event) {
    const space = area.space as SoundSpace;
    if (event.type === 'down' && event.button === 0) dragFrame(ctx, area, event);
    else if (event.type === 'key' && event.key === 'HOME') goHome(ctx, space);
    else if (event.type === 'wheel') {
      const middle = frameAt(area, space, event.x);
      const factor = event.button > 0 ? 1.2 : 1 / 1.2;
      // The factor that remains after limiting the range to 5 to 40000 frames. Turning −4 to 96 by
      // 1.2 around frame 46 gives −14 to 106, and 46 stays under the pointer.
      const width = clamp((space.x2 - space.x1) * factor, 5, 40_000) / (space.x2 - space.x1);
      space.x1 = middle + (space.x1 - middle) * width;
      space.x2 = middle + (space.x2 - middle) * width;
    } else return false;
    // Reached only by events that were used; the others have returned false.
    ctx.redraw(area);
    return true;
  },
};
