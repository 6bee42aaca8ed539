/*
 * Checks the clip's timing and drawing state without rendering: the shot list against the beat,
 * the drummer's sticks, the singing faces, the rain and the crowd. Expected values come mostly
 * from the same song data the film uses, so they move along when the music changes.
 */
import { expect, test } from 'vitest';
import { KIT, LEAVE, singFace, stickState } from './band.ts';
import { rainAt } from './film.ts';
import { BEAT0, BPM, bar, DARK, DURATION, LIGHT, music, SHOTS, song } from './shots.ts';
import { worldFor } from './world.ts';

test('shots follow each other without a gap, and cut on the music', () => {
  for (const [at, { start }] of SHOTS.entries()) {
    // Before the first shot there is no end to compare with, so it has to start at 0.
    expect(start).toBeCloseTo(SHOTS[at - 1]?.end ?? 0, 6);
    // Dividing by 120 rather than 60 counts in pairs of beats, so a cut on an odd beat would fail.
    // The first shot is left out, as 0 need not lie on that grid.
    if (at) expect(((start - BEAT0) * BPM) / 120).toBeCloseTo(Math.round(((start - BEAT0) * BPM) / 120), 4);
  }
  expect(SHOTS.at(-1)!.end).toBe(DURATION);
  expect(LIGHT).toBeCloseTo(music.start('solo'), 3);
  expect(DARK).toBeCloseTo(music.start('bridge'), 3);
});

test('a stick goes from drum to drum, and rests where nothing is struck', () => {
  const list = [
    { t: 1, at: 'snare' },
    { t: 1.6, at: 'hat' },
    { t: 4, at: 'snare' },
  ] as const;
  // 1.3 is halfway between the hits at 1 and 1.6, where the stick is also at its highest.
  expect(stickState(list, 1.3, 'L')).toMatchObject({ from: 'snare', to: 'hat', w: 0.5, lift: 1 });
  const onDrum = stickState(list, 1, 'L');
  expect([onDrum.w, onDrum.height]).toEqual([0, 0]);
  expect(onDrum.tip).toEqual(KIT.snare);
  // The next hit is far off, so the stick spends LEAVE going to its rest; half of that gives 0.5.
  expect(stickState(list, 1.6 + LEAVE / 2, 'L')).toMatchObject({ from: 'hat', to: 'restL', w: expect.closeTo(0.5) });
  expect(stickState(list, 3, 'L')).toMatchObject({ from: 'restL', to: 'restL', w: 0, lift: 1 });
  expect(stickState(list, 4 - LEAVE / 2, 'L')).toMatchObject({ from: 'restL', to: 'snare', w: expect.closeTo(0.5) });
  expect(stickState([], 4, 'R').from).toBe('restR');
});

test('faces are drawn twelve times a second', () => {
  const { at, end } = music.lines[4]!;
  const faces = Array.from({ length: 60 }, (_, index) => at + ((end - at) * index) / 60);
  // Rounds t down to its twelfth of a second. The tiny addition stops a value just under a
  // boundary from slipping one step back, and 0.001 then lands inside the step.
  for (const t of faces) expect(singFace(t, 'calm')).toBe(singFace(Math.floor(t * 12 + 1e-6) / 12 + 0.001, 'calm'));
  expect(new Set(faces.map((t) => singFace(t, 'calm'))).size).toBeGreaterThan(1);
  // In the solo the given mood comes back unchanged.
  expect(singFace(music.start('solo') + 3, 'grit')).toBe('grit');
});

test('rain falls from the upper edge and spares the lowest lines', () => {
  const drops = [3, 3.1, 77].flatMap(rainAt);
  expect(Math.min(...drops.map(({ y }) => y))).toBeLessThan(6);
  expect(Math.max(...drops.map(({ y, long }) => y + long))).toBeLessThanOrEqual(268);
});

test('only the hall has a crowd, and it cheers when the song is loud', () => {
  // Looks half a second into the first shot with that camera.
  const at = (cam: string) => {
    const shot = SHOTS.find((each) => each.cam === cam)!;
    return worldFor(shot.start + 0.5, shot);
  };
  expect(at('stalls').crowd).toBeNull();
  expect(at('fists').crowd).toMatchObject({ from: 1.2, to: 4.2, cheer: music.energyAt(bar(24)) > 0.75 });
  expect(at('dark').crowd!.cheer).toBe(false);
  expect(song.hitsOf('snare').length).toBeGreaterThan(100);
});
