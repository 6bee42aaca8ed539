import { seedOf } from '#lib/music/compose.ts';

export interface Saying {
  /** Who speaks: the same speaker always has the same voice. */
  key: string;
  language?: 'ru' | 'en';
  sex?: 'man' | 'woman';
  /** 1 is the voice's own. */
  pitch?: number;
  pace?: number;
  volume?: number;
}

const women = /female|woman|irina|milena|alyona|katya|anna|zira|samantha|susan|hazel/i;
const men = /\bmale|\bman\b|pavel|maxim|dmitr|yuri|david|mark|george|daniel|alex/i;

/** Speaks through the machine's own voices. Where there are none, `say` answers false and a game shows its text alone. */
export class Speech {
  isMuted = false;
  private readonly machine = typeof speechSynthesis === 'undefined' ? undefined : speechSynthesis;

  say(text: string, { key, language = 'ru', sex, pitch = 1, pace = 1, volume = 1 }: Saying): boolean {
    const { machine } = this;
    if (!machine || this.isMuted || !text.trim()) return false;
    const voices = machine.getVoices().filter(({ lang }) => lang.toLowerCase().startsWith(language));
    if (voices.length === 0) return false;
    const fitting = sex ? voices.filter(({ name }) => (sex === 'woman' ? women : men).test(name)) : voices;
    const choice = fitting.length > 0 ? fitting : voices;
    const seed = Math.abs(seedOf(key));
    const words = new SpeechSynthesisUtterance(text);
    words.voice = choice[seed % choice.length]!;
    words.lang = words.voice.lang;
    // Two who share a voice still differ, and a woman who got a man's is at least higher.
    const own = 0.9 + ((seed >> 8) % 5) * 0.05;
    words.pitch = Math.max(0.1, Math.min(2, pitch * own * (sex === 'woman' && fitting.length === 0 ? 1.35 : 1)));
    words.rate = pace;
    words.volume = volume;
    machine.speak(words);
    return true;
  }

  /** Whoever speaks falls silent. */
  hush(): void {
    this.machine?.cancel();
  }

  mute(isMuted: boolean): void {
    this.isMuted = isMuted;
    if (isMuted) this.hush();
  }

  destroy(): void {
    this.hush();
    this.isMuted = true;
  }
}
