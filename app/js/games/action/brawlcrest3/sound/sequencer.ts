import type { Audio, BuiltTrack } from './audio.ts';

interface Tone {
  wave: OscillatorType;
  pitch: number;
  length: number;
  peak: number;
  /** How long it takes to swell. */
  rise?: number;
}

/** A note that is held like one, where a blow would fade at once; a soft filter takes the edge off it. */
function hold({ ctx, mus }: Audio, t: number, { wave, pitch, length, peak, rise = 0.012 }: Tone): void {
  if (!ctx || !mus) return;
  const tone = new OscillatorNode(ctx, { type: wave, frequency: pitch });
  const soft = new BiquadFilterNode(ctx, { type: 'lowpass', frequency: Math.min(6000, 900 + pitch * 3), Q: 0.4 });
  const gain = new GainNode(ctx, { gain: 0 });
  const end = t + length;
  gain.gain.setValueAtTime(0, t);
  gain.gain.linearRampToValueAtTime(peak, t + Math.min(rise, length * 0.5));
  gain.gain.linearRampToValueAtTime(peak * 0.6, t + length * 0.75);
  gain.gain.linearRampToValueAtTime(0, end);
  tone.connect(soft).connect(gain).connect(mus);
  tone.start(t);
  tone.stop(end + 0.02);
}

/** A step of the scale in hertz; seven of them are an octave. */
function pitchOf({ scaleN, root = 0 }: BuiltTrack, place: number, octave: number): number {
  const up = Math.floor(place / 7);
  return 55 * 2 ** (octave + (scaleN[place - up * 7]! + 12 * up + root) / 12);
}

/** On the beat the tune rests on a note of the bar's chord, the one next to where it wanted to go. */
function toChord(note: number, chord: number): number {
  const notes = [-3, 0, 2, 4, 7, 9].map((third) => chord + third);
  return notes.reduce((best, one) => (Math.abs(one - note) < Math.abs(best - note) ? one : best));
}

function drums(audio: Audio, tr: BuiltTrack, at: number, t: number): void {
  const [step, bar] = [at % 16, Math.floor(at / 16)];
  const hit = (line: string | undefined, kind: string, level = 1) => {
    const mark = line?.[step];
    if (mark === 'x') audio.drum(t, kind, level);
    else if (mark === 'o') audio.drum(t, kind, level * 0.45);
  };
  // Every fourth part of eight bars does without its ground.
  const isBreak = Math.floor(bar / 8) % 4 === 3 && bar % 8 < 4;
  if (bar > 1 && !isBreak) hit(tr.kick, 'k', 0.8);
  if (bar > 0 && !isBreak) hit(tr.snare, 's', 0.7);
  hit(tr.hat, step === 14 && bar % 4 === 3 ? 'o' : 'h', 0.9);
  if (bar % 8 === 7 && step > 11) audio.drum(t, step % 2 ? 's' : 't', 0.5 + (step - 12) * 0.1);
}

/** Root, root, fifth and octave: where a hand falls that has played this a thousand times. */
const walk: Readonly<Record<number, number>> = { 0: 0, 3: 0, 6: 4, 8: 0, 11: 0, 14: 7 };

/** A sixteenth: drums, a bass under the chord, the chord, and a tune in eighths, every other time as its variation. */
export function playStep(audio: Audio, tr: BuiltTrack, at: number, t: number): void {
  const { mus } = audio;
  const { bars = [0, 3, 4, 0], air = 1, pad, spb, lead = 'square' } = tr;
  const [step, bar] = [at % 16, Math.floor(at / 16)];
  const part = Math.floor(bar / 4) % 4;
  const chord = bars[bar % bars.length]!;
  drums(audio, tr, at, t);
  const low = walk[step];
  if (low !== undefined && (tr.bpm > 100 || step % 8 === 0))
    hold(audio, t, { wave: tr.bass ?? 'triangle', pitch: pitchOf(tr, chord + low, 0), length: spb * 2.7, peak: 0.34 });
  if (step === 0 && pad)
    for (const third of [0, 2, 4]) {
      const pitch = pitchOf(tr, chord + third, 2);
      hold(audio, t, { wave: 'triangle', pitch, length: spb * 16, peak: 0.07 * pad, rise: spb * 4 });
    }
  // Quick notes over the second half of the song.
  if (part > 1 && step % 2 === 1 && tr.bpm > 115)
    audio.osc(t, 'triangle', pitchOf(tr, chord + [0, 2, 4, 7][(step >> 1) % 4]!, 3), undefined, spb * 2, 0.1, mus);
  if (step % 2 === 1 || bar < 2) return;
  const place = (at >> 1) % 16;
  const wanted = (part % 2 ? tr.motif2 : tr.motif)[place]!;
  if (wanted === -1) return;
  const note = step % 4 === 0 ? toChord(wanted, chord) : wanted;
  const length = spb * 2 * (tr.rhythm[place]! * 0.92);
  const peak = (lead === 'sine' || lead === 'triangle' ? 0.24 : 0.1) * air;
  const pitch = pitchOf(tr, note, part === 3 ? 3 : 2);
  hold(audio, t, { wave: lead, pitch, length, peak });
  hold(audio, t + spb * 3, { wave: lead, pitch, length, peak: peak * 0.25 });
}
