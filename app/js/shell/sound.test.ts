/*
 * Runs the sound system against the browser's audio classes and judges it by what it schedules,
 * not by what is heard. Two spies on the oscillator prototype let the real calls through and
 * record their times, so a test can count voices and measure them. A new sound system is built
 * before each test, but they share one mixer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pitchOf, readNotes, scores } from './sound/tunes.ts';
import { createSound, systemMixer } from './sound.ts';

let sound: ReturnType<typeof createSound>;
const started = vi.spyOn(OscillatorNode.prototype, 'start');
const stopped = vi.spyOn(OscillatorNode.prototype, 'stop');

beforeEach(() => {
  sound = createSound(systemMixer);
  // Forgets the recorded calls but leaves the spy in place, so the counts and call indexes below
  // begin at zero in each test.
  started.mockClear();
  stopped.mockClear();
});
afterEach(() => sound.ctx?.close());

/**
 * Relative to the first start, because the audio clock has already moved on by an unknown amount.
 * It needs notes started with an explicit time; the dial tone passes none.
 */
const untilStart = (call: number) => started.mock.calls[call]![0]! - started.mock.calls[0]![0]!;
const lengthOf = (call: number) => stopped.mock.calls[call]![0]! - started.mock.calls[call]![0]!;

test('the switch keeps every cue from making a sound, but not the speaker in the case and the drive', () => {
  sound.setMuted(true);
  sound.playDing();
  sound.playDialTone();
  sound.playTestTone();
  // The mute check comes before the context is made, so a muted cue does not even create one.
  expect(sound.ctx).toBeNull();
  sound.playSpeakerBeep();
  sound.playFloppySeekSound();
  // One oscillator for the beep and eight for the clicks of the drive.
  expect(started).toHaveBeenCalledTimes(9);
  expect(sound.effectiveGain).toBe(0);
});

test('a ring needs a context that already runs', () => {
  sound.playRingbackTone(0);
  expect(started).not.toHaveBeenCalled();
  // A ring does not make the context itself, since its caller needs that clock to name a start
  // time.
  sound.ensureContext();
  sound.playRingbackTone(sound.ctx!.currentTime + 1);
  expect(started).toHaveBeenCalledTimes(2);
});

test('only one dial tone sounds, until it is stopped', () => {
  sound.playDialTone();
  sound.playDialTone();
  // The second call stops the first pair before it starts its own: four starts less two stops.
  expect(started.mock.calls.length - stopped.mock.calls.length).toBe(2);
  sound.stopModemAudio();
  expect(stopped).toHaveBeenCalledTimes(4);
  expect(sound.activeModemNodes).toEqual([]);
});

test('a number is dialled in pairs of tones that hanging up cuts off', () => {
  // Eight digits count; the space, brackets and hyphen take no time.
  expect(sound.playModemDialing('8 (812) 12-34')).toBeCloseTo(8 * 0.16);
  expect(started).toHaveBeenCalledTimes(16);
  sound.stopModemAudio();
  expect(sound.activeModemNodes).toEqual([]);
});

test('pinball tones begin in their order and stop just after they have died away', () => {
  sound.playPinballTones([
    { f: 400, t: 0, d: 0.1 },
    { f: 500, t: 0.2, d: 0.3, to: 900 },
  ]);
  expect(untilStart(1)).toBeCloseTo(0.2);
  // The note's 0.3 seconds plus the 0.01 that is added after its fade.
  expect(lengthOf(1)).toBeCloseTo(0.31);
});

test('volume controls follow the level, and stay where they are while the switch is on', () => {
  document.body.insertAdjacentHTML(
    'beforeend',
    '<input type="checkbox" class="sndvol-master-mute"><input type="range" class="sndvol-master-slider" value="10">',
  );
  const box = document.querySelector<HTMLInputElement>('.sndvol-master-mute')!;
  const slider = document.querySelector<HTMLInputElement>('.sndvol-master-slider')!;
  // Set directly, so no control hears of it until the switch calls syncMedia. Later 55.5 percent
  // is rounded to 56.
  sound.masterVolume = 0.555;
  sound.setMuted(true);
  expect([box.checked, slider.value]).toEqual([true, '10']);
  sound.toggleMute();
  expect([box.checked, slider.value]).toEqual([false, '56']);
});

test('the level outlives the page; a switch that is not to be kept does not', () => {
  sound.setVolume(0.3);
  sound.setMuted(true, false);
  const next = createSound(systemMixer);
  expect([next.masterVolume, next.muted]).toEqual([0.3, false]);
  next.setMuted(true);
  expect(createSound(systemMixer).muted).toBe(true);
});

test('the master level holds for sound that a program makes on its own', async () => {
  const context = new AudioContext();
  const gains = vi.spyOn(context, 'createGain');
  const oscillator = context.createOscillator();
  expect(oscillator.connect(context.destination)).toBe(context.destination);
  oscillator.start();

  // The test makes no gain itself, so the first one is the mixer's.
  const output = gains.mock.results[0]!.value as GainNode;
  systemMixer.setLevel(0.25);
  // The gain approaches its target gradually, hence the polling and the loose precision.
  await vi.waitFor(() => expect(output.gain.value).toBeCloseTo(0.25, 1));
  oscillator.disconnect(context.destination); // It throws when nothing is connected there.
  await context.close();

  const element = new Audio();
  element.volume = 0.5;
  element.play().catch(() => {}); // There is nothing to play.
  // The program reads back its own 0.5, although the element really plays at 0.5 * 0.25 = 0.125.
  expect(element.volume).toBe(0.5);
});

test.each(Object.entries(scores))('all parts of the tune "%s" are equally long and can be read', (_name, { parts }) => {
  const lengths = parts.map(({ notes }) => {
    const read = readNotes(notes);
    for (const { name } of read) if (name !== '-') expect(pitchOf(name)).toBeGreaterThan(20);
    return read.at(-1)!.at + read.at(-1)!.length;
  });
  // A part ends where its last note ends, and one distinct value means that the parts end
  // together.
  expect(new Set(lengths).size).toBe(1);
});
