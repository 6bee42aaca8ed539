/*
 * Models the heads of the mutants as `Bust` scenes, one builder function per creature. A builder
 * sets up frames and a tone, then adds named bodies, each with a frame index, a material and the
 * solids that form it. Frame 0 carries the head and frame 1 the neck or body, so the two can turn
 * by different amounts; `chimera` adds frame 2 for its second head. `eye`, `teeth` and the
 * material helpers are shared between creatures. Callers go through `buildMutant`, which finds the
 * builder by name.
 */
import { smooth } from '#lib/numbers.ts';
import { blend, hair, plain, tint } from './materials.ts';
import { type Body, Bust, ell, Frame, fbm3, type Material, noise3, rod, type Vec } from './solids.ts';

/**
 * Takes nothing and returns a newly made scene, so no two calls share a `Bust`.
 */
type Build = () => Bust;

/**
 * Tones handed to `Bust` as its second argument. Creatures that suit none of these three pass
 * their own numbers.
 */
const night: Vec = [0.17, 0.2, 0.2];
const bog: Vec = [0.2, 0.26, 0.18];
const blood: Vec = [0.3, 0.15, 0.13];

/** Fur with bare, sore patches. */
function mangy(colour: string, bare: string, share: number): Material {
  // Half the scale and twice the length of plain hair: the strands come out coarser and more drawn
  // out, with a z frequency of 700 * 0.5 / 2 = 175.
  const fur = hair(tint(colour), 0.5, 2);
  const sore = tint(bare);
  return (x, y, z) => {
    const own = fur(x, y, z);
    // A larger `share` lowers the threshold and bares more skin. At 0.36 the patch begins where
    // the noise reaches 0.44 and is complete at 0.54; at 0.24 it needs 0.56 and 0.66.
    const patch = smooth(1 - share, 1.1 - share, fbm3(24 * x, 24 * y, 24 * z, 3) + 0.2);
    // Keeps the `shin` of the fur but lowers `spec` to 0.1, on fur and bare skin alike.
    return { ...own, c: blend(own.c, sore, patch), spec: 0.1 };
  };
}

function wet(colour: string, other: string, scale = 30, shine = 0.35): Material {
  const [a, b] = [tint(colour), tint(other)];
  // The two colours blend while the noise runs from 0.4 to 0.65, with pure `colour` below and pure
  // `other` above. A higher `scale` makes the blotches smaller.
  return (x, y, z) => ({
    c: blend(a, b, smooth(0.4, 0.65, fbm3(scale * x, scale * y, scale * z, 3))),
    spec: shine,
    shin: 24,
    soft: 0.15,
  });
}

/**
 * Doubling takes parts beyond 1 on purpose of brightness: [1, 0.66, 0.2] becomes [2, 1.32, 0.4].
 */
const glowing = (colour: Vec): Material => plain([colour[0] * 2, colour[1] * 2, colour[2] * 2], 0.5, 40);
const ivory = plain([0.78, 0.72, 0.55], 0.3, 20);
const black = plain([0.05, 0.045, 0.04], 0.6, 26);

/** An eye with a pupil, looking along +z. */
function eye(scene: Bust, x: number, y: number, z: number, size: number, iris: Vec, slit = 0.5, frame = 0): Body {
  // Each eye is a body of its own, because its material is tied to the centre and size given here.
  // One material could not serve two eyes at different places.
  return scene
    .body('eye', frame, (px, py, pz) => {
      // Distances in units of the eye's size, so the outline lies at 1 and the limits below hold
      // for an eye of any size.
      const [dx, dy] = [(px - x) / size, (py - y) / size];
      // `slit` scales the width of the pupil and leaves its height at 0.55. The chimera's 0.24
      // gives a half-width of 0.132, a narrow upright slit; 1 is round, and the toad's 1.7 gives
      // 0.935, a pupil lying flat.
      const isPupil = Math.hypot(dx / slit, dy) < 0.55;
      // The highlight sits up and to the -x side in both eyes instead of being mirrored. The test
      // on z keeps it on the front half.
      const isShine = Math.hypot(dx + 0.28, dy - 0.3) < 0.17 && pz > z;
      const rim = smooth(0.7, 1, Math.hypot(dx, dy));
      // The order matters: the highlight is tested before the pupil, so it stays white where the
      // two overlap. The iris darkens towards the rim only where neither applies.
      return {
        c: isShine ? [1, 1, 1] : isPupil ? [0.02, 0.02, 0.02] : blend(iris, [0.1, 0.05, 0.03], rim),
        spec: 0.5,
        shin: 40,
      };
    })
    .add(ell([x, y, z], [size, size, size]));
}

/**
 * The head takes the whole turn, nod and tilt; the neck follows with 0.4 of the turn and nothing
 * else. A turn of 0.5 leaves the neck at 0.2.
 */
const frames = (turn: number, nod = 0, tilt = 0) => [
  new Frame([0, 0, 0], nod, turn, tilt),
  new Frame([0, 0, 0], 0, turn * 0.4, 0),
];

/** A row of teeth along a line. */
function teeth(body: Body, from: Vec, to: Vec, count: number, long: number, thick = 0.003): void {
  // Needs a `count` of at least 2, since the spacing divides by `count - 1`. The first tooth
  // stands exactly at `from` and the last at `to`.
  for (let at = 0; at < count; at++) {
    const k = at / (count - 1);
    const [x, y, z] = [0, 1, 2].map((axis) => from[axis]! + (to[axis]! - from[axis]!) * k) as unknown as Vec;
    // The length varies with the index alone, so two rows of equal count match tooth for tooth.
    // That keeps the left and right rows of the dog alike.
    const own = long * (0.7 + 0.5 * noise3(at * 3.7, 1, 1));
    // Teeth made here hang down along y and taper to a fine tip. Ones that point upwards are added
    // as rods by hand.
    body.add(rod([x, y, z], [x, y - own, z], thick, 0.0007));
  }
}

const dog: Build = () => {
  const scene = new Bust(frames(0.5, 0.06, 0.05), night);
  const fur = mangy('#5a4a3a', '#8a5a4c', 0.36);
  // The ears are uneven: the one on the +x side reaches a height of 0.128, the other only 0.1.
  scene
    .body('head', 0, fur)
    .add(ell([0, 0.02, -0.03], [0.064, 0.06, 0.072]))
    .add(rod([0, 0, 0.02], [0, -0.016, 0.112], 0.037, 0.021), 0.03)
    .both((side) => rod([side * 0.02, 0.032, 0.03], [side * 0.05, 0.03, 0.008], 0.012), 0.02)
    .both(
      (side) => rod([side * 0.045, 0.06, -0.04], [side * 0.068, side > 0 ? 0.128 : 0.1, -0.05], 0.021, 0.005),
      0.014,
    )
    .subBoth((side) => ell([side * 0.055, 0.09, -0.028], [0.011, 0.026, 0.009]), 0.008)
    .disp(0.0035, 90, 60, 2);
  scene
    .body('jaw', 0, fur)
    .add(rod([0, -0.04, 0], [0, -0.066, 0.088], 0.026, 0.014))
    .disp(0.002, 90, 60, 1);
  // Fills the gap between muzzle and jaw, so that wet flesh and not emptiness shows behind the
  // teeth. It has to move along if the jaw is opened further.
  scene.body('gums', 0, wet('#5a2024', '#7a3034')).add(rod([0, -0.03, 0.012], [0, -0.045, 0.09], 0.022, 0.012));
  scene.body('nose', 0, black).add(ell([0, -0.006, 0.134], [0.0135, 0.0095, 0.009]));
  const fangs = scene.body('teeth', 0, ivory);
  for (const side of [1, -1]) {
    // Seven upper teeth a side, from the front of the muzzle backwards and slightly outwards.
    teeth(fangs, [side * 0.017, -0.03, 0.118], [side * 0.029, -0.032, 0.04], 7, 0.013);
    // The lower fangs, pointing up from the jaw. They share the body of the upper rows and so the
    // ivory material.
    fangs.add(rod([side * 0.014, -0.056, 0.084], [side * 0.014, -0.032, 0.09], 0.0035, 0.0008));
  }
  for (const side of [1, -1]) eye(scene, side * 0.034, 0.023, 0.032, 0.0115, [0.86, 0.74, 0.36], 0.7);
  // On frame 1, so it lags behind the head's turn. The rod widens from 0.072 to 0.13 on the way
  // down.
  scene
    .body('neck', 1, fur)
    .add(rod([0, -0.03, -0.07], [0, -0.25, -0.07], 0.072, 0.13))
    .disp(0.008, 60, 26, 2);
  return scene;
};

const boar: Build = () => {
  const scene = new Bust(frames(0.42, 0.14), bog);
  const hide = mangy('#3c3028', '#6a4a3e', 0.24);
  scene
    .body('head', 0, hide)
    .add(ell([0, 0.02, -0.03], [0.084, 0.08, 0.085]))
    .add(rod([0, -0.012, 0.01], [0, -0.05, 0.1], 0.058, 0.037), 0.04)
    .both((side) => ell([side * 0.05, -0.045, 0.03], [0.03, 0.034, 0.04]), 0.03)
    .both((side) => rod([side * 0.066, 0.075, -0.04], [side * 0.105, 0.118, -0.035], 0.025, 0.006), 0.012)
    .disp(0.004, 80, 40, 2);
  // A separate body because it needs its own dark, very coarse hair; the hide belongs to the head.
  scene
    .body('mane', 0, hair(tint('#1e1812'), 0.3, 3))
    .add(ell([0, 0.1, -0.06], [0.022, 0.036, 0.07]))
    .disp(0.012, 130, 20, 2);
  // Sits on the end of the muzzle, whose rod stops at z = 0.1 with a radius of 0.037. Shortening
  // the muzzle means moving this disc and its nostrils too.
  scene
    .body('snout', 0, wet('#7a5048', '#5a3832'))
    .add(ell([0, -0.054, 0.133], [0.035, 0.029, 0.012]))
    .subBoth((side) => ell([side * 0.013, -0.051, 0.146], [0.007, 0.009, 0.007]), 0.003);
  const tusks = scene.body('tusks', 0, ivory);
  for (const side of [1, -1]) {
    // A tusk is two rods, first outwards and then up. The end point and the radius 0.007 are
    // repeated at the start of the second, and must stay equal for the bend to join up.
    tusks.add(rod([side * 0.037, -0.08, 0.085], [side * 0.062, -0.062, 0.118], 0.009, 0.007), 0.004);
    tusks.add(rod([side * 0.062, -0.062, 0.118], [side * 0.066, -0.012, 0.122], 0.007, 0.0012), 0.004);
    eye(scene, side * 0.049, 0.018, 0.04, 0.0095, [0.72, 0.22, 0.1], 0.8);
  }
  scene
    .body('neck', 1, hide)
    .add(rod([0, -0.05, -0.08], [0, -0.26, -0.08], 0.11, 0.17))
    .disp(0.008, 50, 24, 2);
  return scene;
};

/** Somebody's dinner that has gone for a walk, and looks round for who did it, with all it has. */
const flesh: Build = () => {
  const scene = new Bust(frames(0.2, 0.05, -0.12), blood);
  const skin = wet('#b47868', '#8a4c48', 26, 0.3);
  // Lopsided by design of the numbers: one lump sits high on the +x side, another low on the -x
  // side, and only the ears are mirrored. The cut near the bottom is the mouth.
  scene
    .body('head', 0, skin)
    .add(ell([0, 0.01, -0.01], [0.092, 0.088, 0.085]))
    .add(ell([0.05, 0.05, 0.02], [0.046, 0.044, 0.05]), 0.03)
    .add(ell([-0.05, -0.05, 0.03], [0.052, 0.05, 0.05]), 0.04)
    .add(rod([0, -0.02, 0.06], [0.006, -0.035, 0.104], 0.036, 0.03), 0.03)
    .both((side) => rod([side * 0.07, 0.06, -0.02], [side * 0.128, 0.02, 0.01], 0.024, 0.014), 0.02)
    .sub(ell([0.004, -0.084, 0.086], [0.036, 0.008, 0.034]), 0.008)
    .disp(0.004, 44, 44, 3);
  // Centred on x = 0.007 rather than 0, because the muzzle rod beneath it drifts to 0.006 at its
  // tip.
  scene
    .body('snout', 0, wet('#c08a7c', '#9a5a54'))
    .add(ell([0.007, -0.036, 0.13], [0.03, 0.025, 0.011]))
    .subBoth((side) => ell([0.007 + side * 0.011, -0.034, 0.142], [0.006, 0.008, 0.007]), 0.003);
  // Four eyes, none paired with another: the sizes fall from 0.024 to 0.0075, and each is placed
  // on its own part of the uneven skull.
  eye(scene, 0.055, 0.045, 0.053, 0.024, [0.42, 0.6, 0.66]);
  eye(scene, -0.038, 0.034, 0.066, 0.0125, [0.6, 0.5, 0.2]);
  eye(scene, -0.069, 0.006, 0.055, 0.0085, [0.6, 0.5, 0.2]);
  eye(scene, 0.016, 0.082, 0.044, 0.0075, [0.3, 0.5, 0.3]);
  const stumps = scene.body('teeth', 0, ivory);
  // Five stumps, 0.0135 apart, along the upper edge of the mouth cut. The row stays within the
  // width of that cut, which runs from -0.032 to 0.04.
  teeth(stumps, [-0.024, -0.074, 0.096], [0.03, -0.074, 0.096], 5, 0.011, 0.004);
  scene
    .body('neck', 1, skin)
    .add(rod([0, -0.08, -0.04], [0, -0.26, -0.05], 0.085, 0.16))
    .disp(0.006, 40, 40, 2);
  return scene;
};

/** Two heads that have stopped speaking to each other. */
const chimera: Build = () => {
  // Written out instead of using `frames`, since there are three. Index 1 stays the neck, as in
  // the other builders, and the second head takes index 2 with its own offset, turn and tilt.
  const scene = new Bust(
    [
      new Frame([-0.028, -0.01, 0.02], 0.05, 0.3, 0.1),
      new Frame([0, 0, 0], 0, 0.1, 0),
      new Frame([0.088, 0.042, -0.05], 0.2, -0.5, -0.35),
    ],
    night,
  );
  const fur = mangy('#2c2a2a', '#5a3a38', 0.2);
  // Both heads come from the same code; index 1 is left out because it is the neck.
  for (const frame of [0, 2]) {
    // The second head is 0.74 of the size of the first. Sizes and positions that should shrink
    // with it are multiplied by `k`, while a few depths are left as they are.
    const k = frame ? 0.74 : 1;
    scene
      .body('head', frame, fur)
      .add(ell([0, 0.012 * k, -0.02], [0.07 * k, 0.062 * k, 0.07 * k]))
      .add(ell([0, -0.024 * k, 0.045 * k], [0.04 * k, 0.032 * k, 0.04 * k]), 0.03)
      .both((side) => rod([side * 0.02 * k, 0.03 * k, 0.05 * k], [side * 0.056 * k, 0.038 * k, 0.02], 0.011 * k), 0.02)
      .both(
        (side) => rod([side * 0.045 * k, 0.06 * k, -0.02], [side * 0.066 * k, 0.104 * k, -0.03], 0.02 * k, 0.005),
        0.01,
      )
      .sub(ell([0, -0.041 * k, 0.08 * k], [0.031 * k, 0.0075 * k, 0.04 * k]), 0.006)
      .disp(0.0026, 100, 60, 2);
    scene.body('nose', frame, black).add(ell([0, -0.008 * k, 0.0855 * k], [0.012 * k, 0.008 * k, 0.007 * k]));
    const fangs = scene.body('teeth', frame, ivory);
    for (const side of [1, -1]) {
      fangs.add(
        rod([side * 0.02 * k, -0.035 * k, 0.075 * k], [side * 0.021 * k, -0.072 * k, 0.083 * k], 0.0045 * k, 0.0008),
      );
      // The second head has its eyes shut: a dark rod stands where the eye would be. Its numbers
      // are already fitted to the small head, so they carry no `k`. The open eyes need none
      // either, as that branch runs only with `k` at 1 and on the default frame 0.
      if (frame)
        scene.body('lid', frame, black).add(rod([side * 0.013, 0.014, 0.043], [side * 0.035, 0.012, 0.036], 0.0026));
      else eye(scene, side * 0.031, 0.017, 0.041, 0.0125, [0.95, 0.62, 0.12], 0.24);
    }
    // One short row across the front, between the two long fangs, so it lies outside the loop over
    // the sides.
    teeth(fangs, [-0.014 * k, -0.036 * k, 0.08 * k], [0.014 * k, -0.036 * k, 0.08 * k], 5, 0.008 * k);
  }
  // Two rods start apart, one under each head, and run together into a single base. If a head's
  // frame is moved, the top of its rod should follow.
  scene
    .body('neck', 1, fur)
    .add(rod([-0.02, -0.05, -0.04], [0, -0.25, -0.06], 0.075, 0.15))
    .add(rod([0.07, 0, -0.07], [0.03, -0.2, -0.06], 0.048, 0.09), 0.03)
    .disp(0.007, 60, 24, 2);
  return scene;
};

const bloodsucker: Build = () => {
  const scene = new Bust(frames(0.24, 0.1), [0.14, 0.18, 0.17]);
  const skin = wet('#7a7460', '#4c5246', 34, 0.4);
  scene
    .body('head', 0, skin)
    .add(ell([0, 0.035, -0.02], [0.072, 0.09, 0.094]))
    .add(ell([0, -0.03, 0.018], [0.052, 0.062, 0.055]), 0.03)
    .both((side) => rod([side * 0.012, 0.02, 0.076], [side * 0.052, 0.028, 0.055], 0.01), 0.016)
    .both((side) => ell([side * 0.044, -0.026, 0.046], [0.015, 0.014, 0.02]), 0.02)
    .subBoth((side) => ell([side * 0.03, -0.0, 0.082], [0.017, 0.013, 0.018]), 0.012)
    .subBoth((side) => ell([side * 0.056, -0.058, 0.04], [0.013, 0.028, 0.024]), 0.02)
    .disp(0.0022, 90, 120, 2);
  // These do not use `eye`: they glow evenly and have no pupil. They lie at the back of the
  // hollows cut into the head above, so the two positions belong together.
  scene
    .body('eyes', 0, glowing([1, 0.66, 0.2]))
    .both((side) => ell([side * 0.03, 0.001, 0.0655], [0.0082, 0.0068, 0.0065]));
  const mouth = scene.body('feelers', 0, wet('#8a5a50', '#5a3434', 60, 0.6));
  for (let at = 0; at < 7; at++) {
    // Spreads the seven feelers from -0.5 to 0.5, with the middle one at 0. The sign gives the
    // side, the size how far out it is.
    const k = at / 6 - 0.5;
    // Outer feelers start a little lower and farther back, following the curve of the mouth. At
    // `k` = 0.5 the start is x = 0.025, y = -0.053, z = 0.055.
    let from: Vec = [k * 0.05, -0.05 - Math.abs(k) * 0.006, 0.07 - Math.abs(k) * 0.03];
    for (let part = 1; part <= 4; part++) {
      // Every part drops 0.023, so four of them hang 0.092 down. The first two swing forward and
      // the last two back, and the sines give each feeler a bend of its own.
      const to: Vec = [
        from[0] + k * 0.022 + 0.009 * Math.sin(at * 2.1 + part * 1.5),
        from[1] - 0.023,
        from[2] + (part < 3 ? 0.012 : -0.008) * (1 + Math.sin(at * 1.7) * 0.4),
      ];
      // Thins from 0.0077 at the root to 0.0018 at the tip. The step of 0.0015 allows for at most
      // five parts; with a sixth the end radius would fall below zero.
      mouth.add(rod(from, to, 0.0092 - part * 0.0015, 0.0078 - part * 0.0015), 0.004);
      // The next part begins where this one ended, which keeps the feeler in one piece.
      from = to;
    }
  }
  scene
    .body('neck', 1, skin)
    .add(rod([0, -0.05, -0.03], [0, -0.2, -0.05], 0.04, 0.055))
    .both((side) => rod([side * 0.02, -0.15, -0.03], [side * 0.17, -0.24, -0.05], 0.03, 0.055), 0.03)
    .add(ell([0, -0.28, -0.04], [0.14, 0.09, 0.08]), 0.03)
    .disp(0.004, 40, 60, 2);
  return scene;
};

const rat: Build = () => {
  const scene = new Bust(frames(0.55, 0.05), bog);
  const fur = mangy('#6a5c4c', '#a07a6c', 0.22);
  scene
    .body('head', 0, fur)
    .add(ell([0, 0.01, -0.03], [0.066, 0.062, 0.074]))
    .add(rod([0, 0, 0.02], [0, -0.028, 0.105], 0.04, 0.015), 0.035)
    .both((side) => ell([side * 0.03, -0.028, 0.05], [0.021, 0.019, 0.03]), 0.02)
    .disp(0.003, 110, 60, 2);
  // Each ear is a thin disc with a smaller one cut out just in front of it, leaving a shallow dish
  // that opens forward.
  scene
    .body('ears', 0, wet('#b08478', '#8a5a52', 60, 0.1))
    .both((side) => ell([side * 0.062, 0.074, -0.045], [0.036, 0.039, 0.007]))
    .subBoth((side) => ell([side * 0.062, 0.074, -0.036], [0.027, 0.03, 0.007]), 0.004);
  scene.body('nose', 0, wet('#c08a84', '#a06a64')).add(ell([0, -0.026, 0.119], [0.0095, 0.0075, 0.0075]));
  const front = scene.body('teeth', 0, plain([0.8, 0.6, 0.26], 0.4, 20));
  // Offset and radius are both 0.0042 at the root, so the two incisors just touch in the middle.
  front.both((side) => rod([side * 0.0042, -0.038, 0.101], [side * 0.0042, -0.068, 0.099], 0.0042, 0.0034));
  const whiskers = scene.body('whiskers', 0, plain([0.75, 0.72, 0.66]));
  for (const side of [1, -1]) {
    eye(scene, side * 0.035, 0.014, 0.036, 0.0115, [0.1, 0.05, 0.04], 1);
    // Three whiskers a side leave from one point and fan out; their tips end at heights of -0.006,
    // -0.03 and -0.058.
    for (const up of [0.012, 0, -0.014])
      whiskers.add(rod([side * 0.018, -0.03, 0.092], [side * 0.085, -0.03 + up * 2, 0.085], 0.0009, 0.0006));
  }
  scene
    .body('body', 1, fur)
    .add(rod([0, -0.05, -0.07], [0, -0.26, -0.08], 0.07, 0.15))
    .disp(0.007, 60, 26, 2);
  return scene;
};

const heron: Build = () => {
  const scene = new Bust(frames(0.85, 0.1), [0.24, 0.3, 0.33]);
  const plumes = hair(tint('#8c96a0'), 0.3, 4);
  scene
    .body('head', 0, (x, y, z) => {
      // Paints a dark cap over the plumage, above a line that slopes with z. Only the colour is
      // replaced, so the shine stays that of feathers.
      const own = plumes(x, y, z);
      return y > 0.033 + z * 0.1 && z < 0.05 ? { ...own, c: [0.09, 0.1, 0.13] } : own;
    })
    .add(ell([0, 0.025, -0.02], [0.04, 0.039, 0.058]))
    .disp(0.0018, 120, 60, 2);
  // The dark line along the beak is colour, following y = 0.013 - 0.06 * z as the beak slopes
  // down; at z = 0.1 it runs at 0.007. The material and the rod have to keep the same slope.
  scene
    .body('beak', 0, (x, y, z) => ({
      c: Math.abs(y - 0.013 + z * 0.06) < 0.0013 ? [0.1, 0.07, 0.03] : [0.74 + x, 0.52, 0.2],
      spec: 0.35,
      shin: 20,
    }))
    .add(rod([0, 0.017, 0.02], [0, -0.0, 0.185], 0.019, 0.0016))
    .sub(ell([0, 0.008, 0.14], [0.002, 0.0016, 0.05]), 0.001);
  // Three teeth on the +x side only, shorter towards the tip. They are placed by hand because
  // `teeth` spaces and sizes them differently.
  scene
    .body('teeth', 0, ivory)
    .add(rod([0.007, 0.006, 0.085], [0.0075, -0.008, 0.085], 0.0022, 0.0005))
    .add(rod([0.0066, 0.005, 0.1], [0.007, -0.006, 0.1], 0.002, 0.0005))
    .add(rod([0.006, 0.003, 0.115], [0.0063, -0.006, 0.115], 0.0018, 0.0005));
  const crest = scene.body('crest', 0, hair(tint('#1a1c22'), 0.4, 4));
  // Only the tips are listed. The roots lie at 0.4 of the same x, so the three feathers spread as
  // they run back.
  for (const [x, y] of [
    [0.01, 0.062],
    [-0.006, 0.075],
    [0, 0.048],
  ] as const)
    crest.add(rod([x * 0.4, 0.05, -0.05], [x, y, -0.145], 0.0068, 0.0015));
  for (const side of [1, -1]) eye(scene, side * 0.031, 0.029, 0.012, 0.0125, [0.95, 0.78, 0.2], 1);
  // Three rods make the S of the neck, swinging to -x, then to +x, then back to the middle. Each
  // starts at the point and radius where the one before ended, so a bend has to be changed in
  // both.
  const neck = scene.body('neck', 1, plumes);
  neck.add(rod([-0.01, 0.01, -0.03], [-0.045, -0.07, -0.04], 0.026, 0.027), 0.01);
  neck.add(rod([-0.045, -0.07, -0.04], [0.02, -0.15, -0.02], 0.027, 0.036), 0.02);
  neck.add(rod([0.02, -0.15, -0.02], [0, -0.26, -0.05], 0.036, 0.11), 0.03).disp(0.004, 90, 30, 2);
  return scene;
};

const toad: Build = () => {
  const scene = new Bust(frames(0.16, 0.04), bog);
  const skin = wet('#6a7040', '#3e4a2a', 30, 0.5);
  scene
    .body('head', 0, skin)
    .add(ell([0, -0.03, -0.01], [0.118, 0.066, 0.09]))
    .both((side) => ell([side * 0.066, 0.024, 0.012], [0.035, 0.035, 0.035]), 0.02)
    .sub(ell([0, -0.04, 0.075], [0.105, 0.0035, 0.06]), 0.006)
    .disp(0.0062, 70, 70, 2);
  // A body of its own for the sake of its paler skin; it bulges below the head and in front of the
  // body.
  scene.body('throat', 0, wet('#b8aa78', '#8e8a58', 24, 0.4)).add(ell([0, -0.105, 0.016], [0.098, 0.058, 0.077]));
  // Set into the two bumps on the head and a little forward of them: the eye reaches z = 0.0565,
  // the bump 0.047.
  for (const side of [1, -1]) eye(scene, side * 0.069, 0.03, 0.032, 0.0245, [0.86, 0.62, 0.16], 1.7);
  scene
    .body('body', 1, skin)
    .add(ell([0, -0.25, -0.06], [0.2, 0.13, 0.13]))
    .disp(0.008, 50, 50, 2);
  // A flat leaf lying at y = 0.036, exactly the height of the head's top (-0.03 + 0.066). It is on
  // frame 0, so it turns with the head.
  const crown = scene.body('lily', 0, wet('#3c7a3c', '#2a5a30', 20, 0.3));
  crown.add(ell([0.02, 0.036, -0.02], [0.046, 0.004, 0.04])).disp(0.002, 40, 40, 1);
  return scene;
};

/** A pond skater that was weighed in grams once. It still believes in surface tension. */
const wader: Build = () => {
  const scene = new Bust(frames(0.34, 0.12, 0.06), [0.18, 0.25, 0.27]);
  const shell = wet('#4a5248', '#23291f', 26, 0.7);
  scene
    .body('head', 0, shell)
    .add(ell([0, 0.012, 0], [0.047, 0.042, 0.062]))
    .add(rod([0, 0, 0.04], [0, -0.03, 0.09], 0.026, 0.014), 0.02)
    .disp(0.0016, 90, 60, 2);
  const facets: Material = (x, y, z) => {
    // The product of two sines makes a grid of light and dark cells across the eye. Mixing z into
    // the second sine carries the pattern on where the surface curves away.
    const cell = Math.sin(x * 1500) * Math.sin(y * 1500 + z * 700);
    return { c: blend([0.34, 0.09, 0.06], [0.75, 0.3, 0.12], smooth(-0.2, 0.6, cell)), spec: 0.9, shin: 30 };
  };
  scene.body('eyes', 0, facets).both((side) => ell([side * 0.044, 0.022, 0.028], [0.029, 0.031, 0.03]));
  scene.body('beak', 0, black).add(rod([0, -0.03, 0.09], [0.002, -0.105, 0.07], 0.0075, 0.002));
  const feelers = scene.body('feelers', 0, black);
  for (const side of [1, -1]) {
    // Feeler in two pieces that share the joint and its radius of 0.003.
    feelers.add(rod([side * 0.016, 0.035, 0.05], [side * 0.05, 0.095, 0.075], 0.004, 0.003));
    feelers.add(rod([side * 0.05, 0.095, 0.075], [side * 0.095, 0.118, 0.05], 0.003, 0.0014));
  }
  scene
    .body('body', 1, shell)
    .add(rod([0, -0.01, -0.05], [0, -0.14, -0.07], 0.034, 0.052))
    .add(ell([0, -0.23, -0.09], [0.075, 0.11, 0.075]), 0.03)
    .disp(0.002, 60, 90, 2);
  const legs = scene.body('legs', 1, wet('#5c5a40', '#2c2c20', 60, 0.5));
  for (const side of [1, -1]) {
    // Two pairs of legs, given as sideways reach of knee and foot and height of the knee. The
    // first pair lifts its knees to 0.115 and the second only to 0.02, while all feet end at y =
    // -0.25.
    for (const [knee, foot, up] of [
      [0.135, 0.15, 0.115],
      [0.105, 0.175, 0.02],
    ] as const) {
      legs.add(rod([side * 0.03, -0.13, -0.06], [side * knee, up, -0.08], 0.0125, 0.0075), 0.004);
      // A ball at the knee, wider than either rod that meets there, covers the sharp bend between
      // them.
      legs.add(ell([side * knee, up, -0.08], [0.0115, 0.0115, 0.0115]), 0.004);
      legs.add(rod([side * knee, up, -0.08], [side * foot, -0.25, -0.03], 0.0078, 0.004), 0.004);
    }
  }
  return scene;
};

/**
 * The key is the name by which a look is asked for. A new creature needs only its builder and an
 * entry here.
 */
const builders: Readonly<Record<string, Build>> = { dog, boar, flesh, chimera, bloodsucker, rat, heron, toad, wader };

/**
 * Taken from the table, so the list cannot fall out of step with the builders; it keeps their
 * order.
 */
export const MUTANTS: readonly string[] = Object.keys(builders);
/**
 * Builds on every call and stores nothing, so a caller that needs the scene again should keep it.
 * A name without a builder, such as 'cat', gives undefined.
 */
export const buildMutant = (look: string): Bust | undefined => builders[look]?.();
