export interface SpeakerNote {
  /** Seconds from the start. */
  at: number;
  /** Hertz; 0 is a rest. */
  pitch: number;
  seconds: number;
}

/** What one PLAY leaves to the next. */
export interface Playing {
  octave: number;
  /** Notes of so many to a whole one. */
  length: number;
  /** Quarters in a minute. */
  tempo: number;
  /** How much of its length a note sounds. */
  share: number;
  /** The program goes on while it plays. */
  background: boolean;
}

export const firstPlaying: Readonly<Playing> = { octave: 4, length: 4, tempo: 120, share: 7 / 8, background: false };

const semitones: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const shares: Record<string, number> = { N: 7 / 8, L: 1, S: 3 / 4 };

/** Octaves count from 0; A of octave 3 has 440 Hz. */
const pitchOf = (octave: number, semitone: number): number => 440 * 2 ** (octave - 3 + (semitone - 9) / 12);

const pattern = /\s*(?:([A-G])([#+-]?)(\d*)(\.*)|([PR])(\d*)(\.*)|N(\d+)(\.*)|([OLT])(\d+)|M([NLSFB])|([<>]))\s*/iy;

/** Reads "T120 O3 L8 C D E- F. P4 >G"; answers how far it could be read when there is an error. */
export function readTune(text: string, playing: Playing): { notes: SpeakerNote[]; seconds: number; unread: string } {
  const notes: SpeakerNote[] = [];
  let at = 0;
  let index = 0;
  const add = (pitch: number, length: string, dots: string) => {
    const whole = 240 / playing.tempo;
    const seconds = (whole / (Number(length) || playing.length)) * 1.5 ** dots.length;
    if (pitch > 0) notes.push({ at, pitch, seconds: seconds * playing.share });
    at += seconds;
  };
  while (index < text.length) {
    pattern.lastIndex = index;
    const [
      whole,
      letter,
      sign,
      length = '',
      dots = '',
      rest,
      restLength = '',
      restDots = '',
      number,
      numberDots = '',
      setting,
      value,
      manner,
      shift,
    ] = pattern.exec(text) ?? [];
    if (!whole) break;
    index += whole.length;
    if (letter) {
      const semitone = semitones[letter.toUpperCase()]! + (sign === '-' ? -1 : sign ? 1 : 0);
      add(pitchOf(playing.octave, semitone), length, dots);
    } else if (rest) add(0, restLength, restDots);
    else if (number) add(Number(number) === 0 ? 0 : pitchOf(0, Number(number) - 1), '', numberDots);
    else if (shift) playing.octave = Math.min(6, Math.max(0, playing.octave + (shift === '>' ? 1 : -1)));
    else if (setting) applySetting(playing, setting.toUpperCase(), Number(value));
    else if (manner) {
      const word = manner.toUpperCase();
      if (shares[word]) playing.share = shares[word];
      else playing.background = word === 'B';
    }
  }
  return { notes, seconds: at, unread: text.slice(index).trim() };
}

function applySetting(playing: Playing, setting: string, value: number): void {
  if (setting === 'O') playing.octave = Math.min(6, value);
  if (setting === 'L') playing.length = Math.min(64, Math.max(1, value));
  if (setting === 'T') playing.tempo = Math.min(255, Math.max(32, value));
}
