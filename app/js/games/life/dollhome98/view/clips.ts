/*
 * Turns a compact table of movements into numbers that pose a figure. The table is parsed once,
 * when the module loads, into channels: sine waves that each drive one axis of one bone or of the
 * whole body. Sampling then takes a clip's name and a phase, adds each wave to its resting value
 * and writes the result into an object that the caller owns. Nothing is remembered between calls,
 * so the same name and phase give the same pose in whatever order people are sampled.
 */
import { rows } from '../rules/core.ts';

/** Hips, chest, head, arms, forearms, thighs, shins, and what is held. */
export const BONES = ['hips', 'chest', 'head', 'aL', 'aR', 'fL', 'fR', 'tL', 'tR', 'sL', 'sR', 'prop'] as const;
export type Bone = (typeof BONES)[number];

/**
 * One wave on one axis. Its value is `bias + swing * sin(2π(time * times + shift))`, in degrees
 * for bones and `turn`, but in plain lengths for `root`.
 */
interface Channel {
  /**
   * An index into BONES, or −1 for `root` and −2 for `turn`, which have no place in the angles.
   */
  bone: number;
  axis: number;
  bias: number;
  swing: number;
  /**
   * Whole numbers let the wave meet itself where the phase wraps from 1 to 0; a fraction would
   * make the limb jump there.
   */
  times: number;
  /**
   * A share of the wave's own period, added after `times` is applied: .25 starts at the crest,
   * however often the wave repeats in a round.
   */
  shift: number;
}
interface Clip {
  loop: boolean;
  /**
   * The key from which the figures build the held mesh; a falsy one means empty hands.
   */
  prop: string;
  channels: Channel[];
}

/**
 * Name | held thing | channels. A channel `aL.x 40 10 2 .5`: the left arm turns around x by 40 degrees, and swings by 10,
 * twice a round, half a swing late. x swings forwards, y sideways, z twists; `root` moves the whole body (x, y, z), `turn`
 * turns it. Both sides at once: `a.x`; the right one then swings against the left, after `a.x!` with it.
 */
const text = `
idle||a.x 3 2 1;a.y 7 1 1;f.x 8 2 1;chest.y 0 1 1;head.z 0 6 1;root.z 0 .006 2
walk||a.x 0 26 1;f.x 18 8 1;a.y 6;t.x 4 -27 1;s.x -18 17 1 .3;chest.z 0 5 1;root.z -.01 .022 2 .1
run||a.x 8 46 1;f.x 78 8 1;a.y 10;t.x 16 -46 1;s.x -42 38 1 .28;chest.x -12;root.z 0 .05 2 .1
sit||t.x! 86;s.x! -84;a.x! 18 2 1;f.x! 34 3 1;a.y 6;head.z 0 9 1
sitWatch||t.x! 86;s.x! -80;a.x! 14;f.x! 46;chest.x 8;head.x 2 3 1;head.z 0 4 2
cheerSit||t.x! 86;s.x! -80;a.x! 120 34 2;f.x! 30 20 2;chest.x 0 5 2
eat|fork|t.x! 86;s.x! -84;aL.x 34;fL.x 52;aR.x 42 12 2;fR.x 78 34 2;head.x -8 5 2
eatStand|sandwich|aL.x 8;fL.x 20;aR.x 34 8 2;fR.x 108 20 2;head.x -8 4 2
drink|cup|aL.x 6;fL.x 14;aR.x 46 22 1;fR.x 98 24 1;head.x 4 10 1
read|book|t.x! 86;s.x! -82;a.x! 36;f.x! 74 2 1;a.y -4;head.x -18 2 1;head.z 0 6 1
readStand|book|a.x! 38;f.x! 76;a.y -5;head.x -20 2 1;head.z 0 5 1
readLie|book|turn.x 90;t.x! 4;a.x! 78;f.x! 40;head.x -16
sleep||turn.x 90;aL.y 16;aR.y 10;fL.x 40;fR.x 12;t.y 4;chest.x 0 1.6 1;head.y 10
lie||turn.x 90;a.x! 150;f.x! 96;tL.x 6;tR.x 24;sR.x -40;head.x -12 4 1
sleepFloor||turn.x 90;aL.y 64;fL.x 60;aR.y 26;tL.x 32;sL.x -52;head.y 26;chest.x 0 2 1
lieFloor||turn.x 90;a.x! 156;f.x! 104;tR.x 52;sR.x -82;tL.x 48;sL.x -80
use||a.x! 48 5 2;f.x! 40 12 2;head.x -14;chest.x -4
wash||a.x! 50;f.x! 38;a.z 0 14 3;f.y 0 16 3;head.x -20;chest.x -8
chop|knife|aL.x 46;fL.x 44;aR.x 52 9 5;fR.x 42 16 5;head.x -22;chest.x -7
stir|spoon|aL.x 34;fL.x 52;aR.x 54 6 2;aR.y 8 12 2 .25;fR.x 38;head.x -18;chest.x -4
grill|spoon|aL.x 6;fL.x 20;aR.x 50 12 1;fR.x 36 20 2;head.x -16;chest.x -6
think||aL.x 10;fL.x 88;aL.y -12;aR.x 26;fR.x 128;head.x -6 5 1;head.z 0 12 1
ponder||t.x! 86;s.x! -84;aL.x 40;fL.x 70;aR.x 44 0;fR.x 116 6 1;head.x -22 4 1
carry|bag|a.x! 34;f.x! 66;chest.x 4
dig||chest.x -44 8 2;hips.x -8;t.x! 26;s.x! -34;a.x! 62 16 2;f.x! 18 14 2;root.z -.1;head.x 16
pick||chest.x -58 12 1;t.x! 40;s.x! -58;aR.x 74 10 2;fR.x 8;aL.x 10;root.z -.2;head.x 14
kneel||t.x! 62;s.x! -112;a.x! 44 8 2;f.x! 32 12 2;chest.x -18;root.z -.42;head.x -8
play|toy|t.x! 70;s.x! -118;a.x! 48 16 2;f.x! 36 20 3;chest.x -16 5 1;root.z -.44;head.x -10;head.z 0 10 1
tinker|wrench|t.x! 54;s.x! -104;a.x! 56 6 3;f.x! 34 14 4;a.z 0 10 4;chest.x -14;root.z -.38;head.x -12
repair|wrench|t.x! 54;s.x! -104;a.x! 56 6 3;f.x! 34 14 4;chest.x -14;root.z -.38;head.x -12
scrub||t.x! 60;s.x! -112;aR.x 62 14 4;fR.x 18 16 4;aL.x 58;fL.x 12;chest.x -34;root.z -.42
sweep|mop|a.x! 34 20 2;f.x! 44 10 2;a.z 0 16 2;chest.z 0 12 2;chest.x -10;head.x -14
shower||a.x! 138 8 2;f.x! 92 18 3;head.x 12;chest.z 0 8 1
singShower||a.x! 118 16 2;f.x! 80 22 2;head.x 14 10 4;chest.z 0 14 1
bathe||turn.x 52;t.x! 34;s.x! -40;a.x! 20 10 1;f.x! 30 14 2;a.y 18;head.x -30
sitToilet||t.x! 88;s.x! -88;a.x! 26;f.x! 60;chest.x -16;head.x -10 4 1
readToilet|news|t.x! 88;s.x! -88;a.x! 38;f.x! 66;chest.x -10;head.x -16
type||t.x! 86;s.x! -84;a.x! 36;f.x! 54 4 7;head.x -6;head.z 0 4 1
write|pen|t.x! 86;s.x! -84;aL.x 36;fL.x 54;aR.x 40;fR.x 50 4 6;aR.z 0 5 3;head.x -22
watch||a.x 4;f.x! 12;a.y 6;head.x 2;chest.y 0 2 1
peer||chest.x -20;aL.x 62;fL.x 82;aR.x 44;fR.x 72;head.x 8
admire||aL.x 24;fL.x 96;aR.x 10;fR.x 100;a.y 16;head.y 0 10 1;hips.y 0 3 1
phone|receiver|aR.x 44;fR.x 138;aR.y 12;aL.x 8 6 2;fL.x 40 14 2;head.y -10;head.x 0 4 3
talk||aL.x 20 12 2;fL.x 62 20 2;aR.x 16 14 1;fR.x 54 26 2 .3;head.x 0 5 3;chest.z 0 4 1
listenTo||a.x 4;fL.x 70;aL.y -6;fR.x 74;aR.y -6;head.x -3 5 2;head.y 5
whisper||chest.x -14;aR.x 48;fR.x 126;aR.y 10;head.y -14;aL.x 6
wave||aR.x 20;aR.y 122;fR.y 12 30 3;aL.x 4;head.y 6
laugh||chest.x 0 12 4;a.x! 30 8 4;f.x! 84 8 4;head.x 14 10 4;root.z 0 .015 4
joke||aL.x 40 20 2;fL.x 50 24 2;aR.x 46 24 2 .4;fR.x 56 20 2;chest.z 0 10 1;head.z 0 12 2
tickle||a.x! 66 8 5;f.x! 34 22 6;chest.x -10
hug||a.x! 74;a.z -18;f.x! 52;fL.z 20;fR.z -20;chest.x -6;head.y 14
kiss||chest.x -9;a.x! 50;f.x! 62;head.y 12;head.x 4
holdHands||a.x! 34 3 1;f.x! 26;a.y -6;head.y 6 3 1
shake||aR.x 48 6 4;fR.x 28 8 4;aL.x 4
give|gift|a.x! 48 5 1;f.x! 40;chest.x -5
flirt||hips.y 7 3 1;aR.x 14;fR.x 124;aR.y 26;aL.y 22;fL.x 60;head.y 12 6 1
kneelTalk|ring|tL.x 92;sL.x -92;tR.x 6;sR.x -92;root.z -.44;a.x! 62;f.x! 36;head.x 18
argue||aR.x 58 18 3;fR.x 48 30 3;aL.x 20 16 2;fL.x 70 18 3;chest.x -6 5 3;head.x 0 8 3
angry||a.x! 12 4 3;f.x! 96;fL.z 24;fR.z -24;chest.x -4;head.x -6 5 3;s.x 0
yell||a.x! 46 12 4;f.x! 74 12 4;a.y 26;chest.x -16 8 4;head.x 14
point||aR.x 86;fR.x 6 4 3;aL.x 8;fL.x 88;aL.y 22;chest.x -5
slap||aR.y 84;aR.x 40 50 1;fR.x 20;aL.x 6;chest.z 0 26 1
fight||aL.x 62 34 3;aR.x 62 -34 3;f.x! 70 40 3;chest.z 0 22 3;root.z -.04 .03 5;tL.x 18;tR.x -12
oath||aR.x 0;aR.y 150;fR.x 10;aL.x 30;fL.x 110;chest.x 6;head.x 14
refuse||a.x! 40 6 3;f.x! 70 10 3;a.y 20;head.z 0 26 3;chest.x 8
shrug||a.y 28 5 2;f.x! 82;head.y 12 3 1;chest.x 2
cry||a.x! 40;f.x! 132 4 4;head.x -26 4 4;chest.x -16 4 4
cheer||a.x! 160 14 3;f.x! 16 14 3;root.z 0 .06 3;head.x 12
shiver||a.x! 30;f.x! 108 5 9;chest.x -12 2 9;tL.y -6;tR.y 6;head.x -10
dance||hips.y 0 9 1;chest.y 0 -11 1;a.x! 40 30 1;f.x! 70 30 2;a.y 22 14 1;t.x 12 12 1;s.x -18 16 1;root.z -.03 .04 2
dance2||hips.z 0 24 1;a.x 90 70 1;f.x! 50 30 2;t.x 20 26 1;s.x -30 26 1;root.z -.04 .07 2;head.y 0 14 1
sway||hips.y 0 5 1;chest.y 0 -6 1;a.x! 14 6 1;f.x! 50 10 2;head.y 0 9 1
exercise||a.y 80 78 1;t.y 12 11 1;root.z 0 .08 2
stretch||a.y 80 78 1;chest.y 0 20 1
runPlace||a.x 8 44 2;f.x! 80;t.x 18 -44 2;s.x -42 38 2 .28;chest.x -8;root.z 0 .04 4
lift|bar|a.x! 120 55 1;f.x! 40 -36 1;t.x! 16;s.x! -26;root.z -.05
punch||aL.x 74 34 2;aR.x 74 -34 2;f.x! 66 44 2;chest.z 0 20 2;tL.x 14;tR.x -10
guitar|guitar|aL.x 34;aL.y 26;fL.x 92;aR.x 12 4 5;aR.y 10;fR.x 88 10 5;fR.z -34;head.x -12 5 2;chest.y 0 3 1
piano||a.x! 44;f.x! 46 6 5;a.z 0 10 2;chest.y 0 5 1;head.x -8 6 2
drums|sticks|a.x 44 24 4;f.x 60 30 4 .2;t.x! 40;s.x! -52;root.z -.14;head.x 0 10 4
paint|brush|aR.x 62 12 2;fR.x 34 16 3;aL.x 26;fL.x 78;head.y 4 8 1;head.x 2
fish|rod|aR.x 46 3 1;fR.x 46;aL.x 40;fL.x 58;chest.x 4;head.x -8;head.z 0 8 1
water|can|aR.x 46 6 1;fR.x 20;aR.z 0 12 1;aL.x 4;chest.x -12;head.x -16
throw||aR.x 60 70 1;fR.x 60 -50 1;chest.z 0 18 1;aL.x 20
poolShot|cue|chest.x -46;a.x! 72;fR.x 30 40 1;fL.x 4;t.x! 10;head.x 30
pinball||a.x! 44;f.x! 50 8 6;hips.y 0 6 3;head.x -16
warm||a.x! 56;f.x! 34 5 1;chest.x -4;head.y 0 5 1
beat|blanket|a.x! 96 52 2;f.x! 30 20 2;chest.x -16 18 2
sing|mic|aR.x 40;fR.x 112;aL.x 40 30 1;aL.y 30;fL.x 20;head.x 12 8 3;hips.y 0 5 1
meditate||t.x! 84;t.y 34;s.x! -120;a.y 16;f.x! 30;root.z -.56 .01 1;chest.x 3
swing||t.x! 80 18 1;s.x! -62 34 1;a.x! 52;f.x! 80;a.y 18;turn.x 0 18 1
jump||a.x! 60 70 1 .2;t.x! 10 18 1;s.x! -18 24 1;root.z .24 .3 1
climb||a.x 140 30 1;f.x! 50;t.x 46 40 1;s.x -66 30 1
showBig||a.x! 62;a.y 36 12 1;f.x! 14;chest.x 5;head.x 8
feed|spoon|aR.x 62 16 2;fR.x 36 18 2;aL.x 10;chest.x -20;head.x 8
`;

/**
 * The numbers double as offsets within a bone's three angles and within the root's three lengths.
 */
const axes = { x: 0, y: 1, z: 2 } as const;

/**
 * Expands one row's channels, so one source entry may give two. `a.x 3 2 1` becomes aL with bias 3
 * and swing 2, and aR with bias 3 and swing −2.
 */
function parse(channels: string): Channel[] {
  return channels.split(';').flatMap((source): Channel[] => {
    // Trailing numbers may be left out: `a.y 6` has no swing and simply holds its angle. The trim
    // matters, since leading blanks would otherwise make the name empty.
    const [name = '', bias = '0', swing = '0', times = '1', shift = '0'] = source.trim().split(/\s+/);
    const [part = '', axis = 'x'] = name.split('.');
    // The pattern is anchored to a single letter, so `a` is doubled while `aL`, `turn` and `head`
    // stay single.
    const both = /^[aftsp]$/.test(part);
    const isTogether = axis.endsWith('!');
    // Looking at the first letter alone drops the `!`, so `x!` finds the same axis as `x`.
    const turn = axes[axis[0] as 'x'];
    // Part names must stand in BONES, apart from `root` and `turn`: indexOf answers −1 for a
    // stranger, and that number already means the root. For y and z the right side flips both bias
    // and swing, with or without `!`: `a.y 7 1 1` gives aR −7 and −1. For x the bias is kept, and
    // the swing flips unless `!` is there.
    const make = (bone: string, side: 1 | -1): Channel => ({
      bone: bone === 'root' ? -1 : bone === 'turn' ? -2 : BONES.indexOf(bone as Bone),
      axis: turn,
      // Sideways and twisted, the right side mirrors the left.
      bias: Number(bias) * (turn > 0 && side < 0 ? -1 : 1),
      swing: Number(swing) * (side < 0 ? (turn > 0 || !isTogether ? -1 : 1) : 1),
      times: Number(times),
      shift: Number(shift),
    });
    // A side named outright counts as side 1, so its signs are taken as written. The pair `tL.y
    // -6;tR.y 6` therefore equals `t.y -6`.
    return both ? [make(`${part}L`, 1), make(`${part}R`, -1)] : [make(part, 1)];
  });
}

/**
 * Names are the keys by which `sample` and the figures look clips up. If a name occurred twice,
 * the later row would win.
 */
export const CLIPS: Readonly<Record<string, Clip>> = Object.fromEntries(
  rows(text).map(([name, prop, channels]) => [name!, { loop: true, prop: prop!, channels: parse(channels!) }]),
);

/**
 * Scratch space that `sample` fills and hands back. Whoever wants to keep two poses, for instance
 * to blend them, needs two of these.
 */
export interface Posed {
  /**
   * Radians, three for each bone in the order of BONES, so it needs 36 places; writes past the end
   * of a typed array vanish silently.
   */
  angles: Float32Array;
  /**
   * A shift of the whole body in the table's own lengths, without the conversion that angles get.
   */
  root: [x: number, y: number, z: number];
  /**
   * Radians, one number with no axis: the axis written after `turn` in the table is not used.
   */
  turn: number;
}

/** All angles of a clip at a share of its round. */
export function sample(name: string, phase: number, into: Posed): Posed {
  const { angles, root } = into;
  // A clip names just some of the bones. Without clearing, the others would keep what the previous
  // clip left in the same object.
  angles.fill(0);
  root.fill(0);
  into.turn = 0;
  // Keeps the fraction, also below zero: 1.25 gives 0.25, and −0.25 gives 0.75.
  const time = phase - Math.floor(phase);
  // An unknown name falls back to idle, so the figure still gets a pose.
  for (const { bone, axis, bias, swing, times, shift } of (CLIPS[name] ?? CLIPS.idle!).channels) {
    // For `wave`, `fR.y 12 30 3` at time 1/12 has done a quarter of its wave, so the sine is 1 and
    // the value 12 + 30 = 42 degrees.
    const value = bias + swing * Math.sin(2 * Math.PI * (time * times + shift));
    // fR is bone 6 and y is axis 1, so those 42 degrees land in angles[19] as about 0.733. Values
    // are set, not added: a second channel for the same bone and axis would replace the first.
    if (bone >= 0) angles[bone * 3 + axis] = (value * Math.PI) / 180;
    else if (bone === -1) root[axis] = value;
    else into.turn = (value * Math.PI) / 180;
  }
  // The same object that came in, so the next call with it overwrites this result.
  return into;
}
