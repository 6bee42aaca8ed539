import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import { ALL_FORMS, CROWD_FORMS, type DogMeshes, drawDog } from './cast.ts';
import { browOffsets, dots, polySlab } from './makers.ts';
import { armsFor, GIRL_VOICE, gestureAt, mouthFor } from './motion.ts';
import { betweenHands, type Drummer, drummer, findHands, walker } from './people.ts';
import { DURATION, SHOTS, shotAt } from './shots.ts';
import { crowdShot, doorAngle, gradeFor, WORLDS, worldFor } from './world.ts';

test('every shot has a camera, and one follows the other', () => {
  for (const [at, { start, end, cam }] of SHOTS.entries()) {
    // Exact equality: a shot has to start at the very number on which the one before it ends, and
    // the first at 0.
    expect(start, cam).toBe(SHOTS[at - 1]?.end ?? 0);
    expect(end, cam).toBeGreaterThan(start + 1);
    expect(WORLDS[cam], cam).toBeDefined();
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
  // The other direction: a world whose camera no shot uses fails here too.
  expect(Object.keys(WORLDS).filter((cam) => !SHOTS.some((shot) => shot.cam === cam))).toEqual([]);
});

test('everybody wears something that exists, and stands on the floor', () => {
  for (const shot of SHOTS)
    for (const k of [0.1, 0.5, 0.9]) {
      const { cast } = worldFor(shot.start + (shot.end - shot.start) * k, shot);
      for (const { id, form, m, pose, props = [] } of cast) {
        expect(Cast.FORMS[form], form).toBeDefined();
        for (const prop of props) expect(Cast.PROPS[prop.id], prop.id).toBeDefined();
        // Figures that are lifted or off the ground have no ankles near the floor to measure.
        if (pose.lift || pose.ground === false) continue;
        const { shin } = Cast.dimsOf(form);
        // The ankle lies one shin's length below the origin of the shin's matrix; index 1 is its
        // height. Only the lower of the two has to be near the floor, so a walker may raise a
        // foot.
        const ankles = [m!.shinL, m!.shinR].map((part) => M4.point(part, [0, -shin, 0])[1]);
        expect(Math.min(...ankles), `${id} in ${shot.cam}`).toBeGreaterThan(0.02);
        expect(Math.min(...ankles), `${id} in ${shot.cam}`).toBeLessThan(0.2);
      }
    }
  for (const form of [...CROWD_FORMS, ...ALL_FORMS])
    for (const painter of Object.values(Cast.FORMS[form]!.prints ?? {}))
      expect(Cast.PAINTERS[painter], painter).toBeDefined();
});

test('every guest of the stalls is seen at least three times', () => {
  for (const id of ['busker', 'cream', 'clerk', 'maid', 'sleeper', 'robot', 'inventor', 'blind', 'tank']) {
    // Looks only at the middle of a shot, and the Set counts cameras: two shots of one camera are
    // one sighting.
    const seen = SHOTS.filter((shot) => worldFor((shot.start + shot.end) / 2, shot).cast.some((one) => one.id === id));
    expect(new Set(seen.map(({ cam }) => cam)).size, id).toBeGreaterThan(2);
  }
});

test('gestures take 0.45 seconds, and arms are solved once', () => {
  const list = [
    [0, 'rest'],
    [1.5, 'pointL'],
  ] as const;
  expect(gestureAt(1, list)).toEqual({ a: 'rest', b: 'rest', w: 0 });
  // 1.725 is 0.225 after the change at 1.5, half of 0.45, hence a weight of 0.5.
  expect(gestureAt(1.725, list)).toMatchObject({ a: 'rest', b: 'pointL', w: expect.closeTo(0.5) });
  expect(gestureAt(9, list).w).toBe(1);
  expect(gestureAt(3)).toEqual({ a: 'rest', b: 'rest', w: 0 });
  // Compares identity, not content: the second call has to return the kept object.
  expect(armsFor('gaddowSleeper', 'sleep')).toBe(armsFor('gaddowSleeper', 'sleep'));
});

test('a mouth follows its own voice only', () => {
  const [from, to] = GIRL_VOICE[0]!;
  const loudest = Math.max(...Array.from({ length: 40 }, (_, i) => mouthFor('girl', from + ((to - from) * i) / 40)));
  expect(loudest).toBeGreaterThan(0.4);
  expect(mouthFor('girl', from - 1)).toBe(0);
  expect([mouthFor('hero', from + 0.5), mouthFor('dj', from + 0.5)]).toEqual([0, 0]);
  expect(mouthFor('lips', from + 0.3)).toBeGreaterThan(0);
});

test('walkers wait at both ends of their way', () => {
  const at = (t: number) => walker('a', 'gaddowM1', t, [0, 0], [3, 0], 1, 4).pose;
  expect([at(0).x, at(9).x, at(0).ry]).toEqual([0, 3, Math.PI / 2]);
  expect(walker('a', 'gaddowM1', 0, [1, 1], [1, 1], 0, 1).pose.ry).toBe(0);
});

test('doors, the floor and the colours of a place', () => {
  const angles = [-3, -2, -1, 0, 1, 2, 3].map((k) => doorAngle({ doors: {} }, k));
  expect(angles).toEqual([0.12, 0, 0.12, 0, 0, 0, 0.12]);
  // A door given as 0 stays shut, though place 3 stands at 0.12 by default; zero must not count as
  // missing.
  expect(doorAngle({ doors: { 3: 0 } }, 3)).toBe(0);
  const options = {
    eye: [0, 1, -3],
    at: [0, 1, 0],
    feat: [['gaddowM1', 1, 0.5, Math.PI]],
    crowd: { from: 1, to: 6 },
  } as const;
  const shot = SHOTS[0]!;
  // Mirroring is the default. It turns z from -3 to 3 and the crowd from 1..6 into -6..-1, with
  // the ends swapped so that from stays the smaller.
  const [there, here] = [crowdShot(options)(0, 0, shot), crowdShot({ ...options, mirror: false })(0, 0, shot)];
  expect([there.eye[2], here.eye[2], there.crowd, here.crowd]).toEqual([
    3,
    -3,
    { from: -6, to: -1 },
    { from: 1, to: 6 },
  ]);
  expect(crowdShot({ ...options, crowd: null })(0, 0, shot).crowd).toBeUndefined();
  expect(gradeFor({ light: { mode: 'hall' }, blur: 1 })).toEqual([0.55, 0.62, 0.66, 0.2]);
  expect(gradeFor({ light: { mode: 'white' }, blur: 1 })[0]).toBe(2.1);
});

test('the clerk changes when his shirt is torn', () => {
  const shot = SHOTS.find(({ cam }) => cam === 'clerk2')!;
  const forms = [0.55, 0.65].map((ts) => worldFor(shot.start + ts, shot).cast[0]!.form);
  expect(forms).toEqual(['gaddowClerk', 'gaddowClerkHero']);
});

test('sticks are held, and the sleeper has his broom', () => {
  const one = drummer(36);
  // The order matters: the figure is placed first, then its hands are found, and only then is hand
  // read below.
  Cast.place(one);
  findHands(one);
  for (const { hand, tip } of (one as Drummer).sticks) expect(V3.len(V3.sub(hand!, tip))).toBeLessThan(0.45);
  const shot = SHOTS.find(({ cam }) => cam === 'sleeper')!;
  const asleep = worldFor(shot.start + 1, shot).cast[0]!;
  expect(betweenHands(asleep)[1]).toBeGreaterThan(1);
});

test('brows, dots and slabs', () => {
  expect([browOffsets('smug|sing', 1), browOffsets('smug', -1), browOffsets('sly', 1)]).toEqual([
    [-5, -8],
    [0, 0],
    [0, 0],
  ]);
  const painted = (isInside?: (x: number) => boolean) => {
    const spots: number[][] = [];
    const pen = { fillRect: (x: number, y: number) => spots.push([x, y]) } as unknown as CanvasRenderingContext2D;
    dots(pen, 'red', [0, 0, 10, 10], 8, 3, isInside);
    return spots;
  };
  const all = painted();
  // Holds only if a refused point still uses up its random numbers.
  expect(painted((x) => x > 5)).toEqual(all.filter(([x]) => x! > 5));
  const b = new Builder();
  polySlab(
    b,
    [
      [0, 0],
      [1, 0],
      [0, 1],
    ],
    0,
    1,
    0xffffff,
    0x808080,
  );
  // Three edges, each with a triangle on top, one below and a quad of four corners at the side: 30
  // vertices.
  expect(b.vertexCount).toBe(3 * (3 + 3 + 4));
});

test('a dog without a tongue shows none', () => {
  // Each mesh is just its own name, so the first argument of a draw call tells which piece was
  // drawn.
  const meshes = Object.fromEntries(
    ['body', 'chest', 'head', 'tongue', 'tail', 'upper', 'lower'].map((piece) => [piece, piece]),
  ) as unknown as DogMeshes;
  const drawn: unknown[][] = [];
  const r = { draw: (...call: unknown[]) => void drawn.push(call) };
  const dog = { x: 0, z: 0, ry: 0, walk: 1, phase: 0, wag: 0, tailUp: 0 };
  const tint = { tint: [1, 0, 0] };
  drawDog(r, meshes, dog, tint);
  expect(drawn.map(([mesh]) => mesh)).not.toContain('tongue');
  expect(drawn.every(([, , options]) => options === tint)).toBe(true);
  expect(shotAt(DURATION + 5).cam).toBe('post');
});
