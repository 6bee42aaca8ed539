import type { Audio, BuiltTrack } from './audio.ts';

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
    audio.osc(t, tr.bass ?? 'triangle', pitchOf(tr, chord + low, 0), undefined, spb * 2.6, 0.5, mus, 0.008);
  if (step === 0 && pad)
    for (const third of [0, 2, 4])
      audio.osc(t, 'triangle', pitchOf(tr, chord + third, 2), undefined, spb * 15, 0.1 * pad, mus, spb * 4);
  // Quick notes over the second half of the song.
  if (part > 1 && step % 2 === 1 && tr.bpm > 115)
    audio.osc(t, 'triangle', pitchOf(tr, chord + [0, 2, 4, 7][(step >> 1) % 4]!, 3), undefined, spb * 1.2, 0.07, mus);
  if (step % 2 === 1 || bar < 2) return;
  const place = (at >> 1) % 16;
  const wanted = (part % 2 ? tr.motif2 : tr.motif)[place]!;
  if (wanted === -1) return;
  const note = step % 4 === 0 ? toChord(wanted, chord) : wanted;
  const length = spb * 2 * (tr.rhythm[place]! * 0.9);
  const peak = (lead === 'sine' || lead === 'triangle' ? 0.5 : 0.2) * air;
  const pitch = pitchOf(tr, note, part === 3 ? 3 : 2);
  audio.osc(t, lead, pitch, undefined, length, peak, mus);
  audio.osc(t + spb * 3, lead, pitch, undefined, length, peak * 0.28, mus);
}
