import { afterEach, expect, test } from 'vitest';
import { EngineVoice } from './engine-voice.ts';
import { heardBy, hearing, whereabouts } from './hearing.ts';
import { createSoundCard } from './sound-card.ts';
import { Pulse } from './themes.ts';
import { arrange, themeOf } from './tunes.ts';

const card = () =>
  createSoundCard({
    sounds: {
      shot: 'shot',
      step: ['stepWood', { pitch: 1.2 }],
      jump: [{ f: 260, to: 720, dur: 0.1 }],
      hum: (s) => s.tone(1, 60),
    },
    music: {
      menu: { bpm: 120, chords: 'Am F', parts: [{ by: 'bass', vol: 0.2, figure: '1---5---' }] },
      sung: new AudioBuffer({ length: 800, sampleRate: 8000 }),
    },
    hears: hearing.even(160, 1200),
    apart: 60,
  });
let open: ReturnType<typeof card>;
afterEach(() => open?.destroy());

test('it is silent until somebody has pressed something; then music that waited begins', () => {
  open = card();
  open.music('menu');
  expect([open.play('shot'), open.context]).toEqual([false, undefined]);
  document.dispatchEvent(new KeyboardEvent('keydown'));
  expect(open.context).toBeDefined();
  expect(open.playing).toBe('menu');
  expect((['shot', 'step', 'jump'] as const).map((name) => open.play(name))).toEqual([true, true, true]);
  expect(open.play('shot'), 'the same sound at once again').toBe(false);
  expect(open.play('hum', { distance: 1300 }), 'too far away').toBe(false);
  open.music('sung');
  open.music('menu');
  open.mute(true);
  expect(open.play('hum')).toBe(false);
});

test('ended twice, it leaves no context and does not wake again', () => {
  open = card();
  open.wake();
  const { context } = open;
  open.loop('hum', 1);
  open.destroy();
  open.destroy();
  expect(context?.state === 'closed' || open.context === undefined).toBe(true);
  document.dispatchEvent(new KeyboardEvent('keydown'));
  expect([open.wake(), open.context, open.play('shot')]).toEqual([false, undefined, false]);
});

test('sounds fade by the law of the game, and the side is that of the right hand', () => {
  const { level } = hearing.even(160, 1200);
  expect([0, 160, 680, 1200].map(level)).toEqual([1, 1, 0.5, 0]);
  expect(hearing.curved(60).level(30)).toBeCloseTo(0.5 ** 1.6);
  expect(whereabouts(0, 5, [0, -1])).toEqual({ distance: 5, side: -1 });
  expect([heardBy({ x: 1, z: 0, yaw: 0 }, -4, 0), heardBy({ x: 1, z: 0, yaw: 0 }, 1, 0.2).side]).toEqual([
    { distance: 5, side: 1 },
    0,
  ]);
});

test('after a pause the music goes on without making up for what was missed', () => {
  const pulse = new Pulse(0.1, 0.1);
  const heard = (now: number) => {
    const steps: number[] = [];
    pulse.due(now, (step) => void steps.push(step));
    return steps;
  };
  expect([heard(0), heard(0.1), heard(60)]).toEqual([[0, 1], [2], [3, 4, 5]]);
});

test('chords and figures become notes; a second round has company', () => {
  const track = arrange({
    bpm: 100,
    chords: 'C G',
    parts: [
      { by: 'flute', vol: 1, tune: 'c5:16 d5:16' },
      { by: 'drum', vol: 1, figure: 'k.......s.......' },
    ],
  });
  expect(track.len).toBe(64);
  expect(track.ev.filter(({ by }) => by === 'drum').map(({ t, f }) => [t, f])).toEqual(
    [0, 8, 16, 24, 32, 40, 48, 56].map((t, at) => [t, 1 + (at % 2)]),
  );
  expect(track.ev.filter(({ by }) => by === 'flute')).toHaveLength(6);
  expect(themeOf({ bpm: 100, len: 0, ev: [] })).toBeUndefined();
});

test('an engine turns higher with its speed, and falls silent', async () => {
  const crossings = async (rpm: number) => {
    const context = new OfflineAudioContext(1, 22050, 22050);
    new EngineVoice(context.destination).start({ wave: 'sine', sub: 0, rough: 0 }, { rpm, load: 0 });
    const heard = (await context.startRendering()).getChannelData(0).subarray(11025);
    return heard.reduce((count, sample, at) => count + (at && sample >= 0 !== heard[at - 1]! >= 0 ? 1 : 0), 0);
  };
  expect(await crossings(6000)).toBeGreaterThan((await crossings(2000)) * 2);
  const engine = new EngineVoice(new OfflineAudioContext(1, 1, 22050).destination);
  engine.start();
  engine.stop();
  engine.stop();
  expect(engine.isRunning).toBe(false);
});
