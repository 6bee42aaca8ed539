/*
 * Turns notes into scheduled Web Audio nodes, using short recordings computed once and then
 * replayed at different speeds. Each channel has a lasting input that feeds its meter and its
 * stereo place, while every note gets a gain node of its own, the voice. To play a note, the
 * channel's old voice is ended, a new one is built, and one or more buffer sources are started
 * into it, with the effect written onto gain or detune. Voices also feed a shared echo and a
 * shared room, which join the channels before the compressor. Recordings are cached by name, so
 * preparing a tune beforehand moves that work away from playback.
 */
import { drumSound } from '#lib/music/drums.ts';
import { type Instrument as Player, instruments as players } from '#lib/music/instruments.ts';
import { blockSize, createVoice, pitchOf } from '#lib/music/voices.ts';
import { createNoise } from '#lib/voice.ts';
import { drumKit, type Instrument } from './instruments.ts';
import { channelCount } from './pattern.ts';

export interface Sounding {
  instrument: Instrument;
  /** Hertz. */
  frequency: number;
  channel: number;
  /** Seconds on the context's clock. */
  at: number;
  /** 0 to 1. */
  volume: number;
  /**
   * An effect letter or digit followed by two hexadecimal digits; '000' does nothing.
   */
  fx: string;
  /** Seconds of a row, and how many ticks it has. */
  row: number;
  ticks: number;
}

/**
 * Seconds at most in one recording, which also bounds the memory it takes.
 */
const longest = 5;
/** One recording serves so many half tones; played too high or too low it would sound like another instrument. */
const reach = 4;
/**
 * Time constant of the fade that ends a voice: after each 0.025 s about 37 percent of the loudness
 * is left.
 */
const release = 0.025;
/**
 * Stereo position by channel, from -1 at the left to 1 at the right.
 */
const places = [-0.35, 0, 0.35, 0];

/**
 * `input` and `meter` last as long as the synth; `voice` is the gain of the current note and is
 * undefined once that note has been ended.
 */
interface Channel {
  input: GainNode;
  meter: AnalyserNode;
  voice: GainNode | undefined;
}

/** Plays notes as a tracker does: recordings of the instruments, faster or slower. */
export class Synth {
  readonly context: AudioContext;
  readonly channels: readonly Channel[];
  private readonly echo: GainNode;
  private readonly room: GainNode;
  private readonly samples = new Map<string, AudioBuffer>();

  constructor() {
    this.context = new AudioContext();
    const { context } = this;
    const output = context.createDynamicsCompressor();
    // Above -10 dB the compressor lets 4 dB more at its input become about 1 dB more at its
    // output.
    output.threshold.value = -10;
    output.ratio.value = 4;
    const level = context.createGain();
    level.gain.value = 1.3;
    level.connect(output);
    const headroom = context.createGain();
    headroom.gain.value = 0.75; // The stroke of a drum is over before the compressor has turned it down.
    output.connect(headroom);
    headroom.connect(context.destination);
    this.echo = this.makeEcho(level);
    this.room = this.makeRoom(level);
    this.channels = Array.from({ length: channelCount }, (_, index) => {
      const [input, meter, pan] = [context.createGain(), context.createAnalyser(), context.createStereoPanner()];
      meter.fftSize = 1024;
      pan.pan.value = places[index] ?? 0;
      // The meter is a side branch that leads nowhere, and it still measures. It hears the channel
      // alone, since echo and room join further on, at `level`.
      input.connect(meter);
      input.connect(pan);
      pan.connect(level);
      return { input, meter, voice: undefined };
    });
  }

  /**
   * A loop of delay, filter and gain. Every 0.33 s the sound returns at 0.42 of its loudness (1,
   * 0.42, 0.18) and duller, because the low-pass filter lies inside the loop. The gain has to stay
   * below 1, or the echo would grow instead of dying away.
   */
  private makeEcho(output: AudioNode): GainNode {
    const { context } = this;
    const input = context.createGain();
    const delay = context.createDelay(1);
    const again = context.createGain();
    const soft = context.createBiquadFilter();
    delay.delayTime.value = 0.33;
    again.gain.value = 0.42;
    soft.frequency.value = 2400;
    input.connect(delay);
    delay.connect(soft);
    soft.connect(again);
    again.connect(delay);
    soft.connect(output);
    return input;
  }

  private makeRoom(output: AudioNode): GainNode {
    const input = this.context.createGain();
    const walls = this.context.createConvolver();
    // The noise is shaped by a curve from 1 down to 0 that drops quickly at first: halfway through
    // it is at 0.125.
    walls.buffer = createNoise(this.context, 1.4, (sample, samples) => (1 - sample / samples) ** 3);
    input.connect(walls);
    walls.connect(output);
    return input;
  }

  // ── Recordings ──

  private sampleOf({ player }: Instrument, key: number): AudioBuffer {
    const name = `${player} ${key}`;
    const known = this.samples.get(name);
    if (known) return known;
    const { sampleRate } = this.context;
    // The key is let go half a second before the limit, which leaves room for the sound to fade:
    // at 48000 Hz it is held for 216000 of 240000 samples.
    const played = { key, held: Math.round((longest - 0.5) * sampleRate), velocity: 1 };
    const voice = createVoice(players[player!], played, sampleRate);
    const sound = new Float32Array(longest * sampleRate);
    const block = new Float32Array(blockSize);
    let end = 0;
    // Works in whole blocks until the voice reports its end or the next block would not fit. The
    // step still runs after the last block, so `end` includes it.
    for (let goesOn = true; goesOn && end + blockSize <= sound.length; end += blockSize) {
      // The same array serves every block, so what the last one left is cleared first.
      block.fill(0);
      goesOn = voice.render(block, 0);
      sound.set(block, end);
    }
    // An audio buffer may not have length 0, hence at least one sample.
    return this.keep(name, sound.subarray(0, Math.max(end, 1)));
  }

  private drumOf(semitone: number): AudioBuffer {
    const known = this.samples.get(`drum ${semitone}`);
    if (known) return known;
    const strokes = drumKit[semitone]!.map((name) => drumSound(name, this.context.sampleRate));
    const sound = new Float32Array(Math.max(...strokes.map(({ length }) => length)));
    // Strokes of different lengths are added from a common start into an array as long as the
    // longest.
    for (const stroke of strokes) for (let at = 0; at < stroke.length; at++) sound[at]! += stroke[at]!;
    return this.keep(`drum ${semitone}`, sound);
  }

  /**
   * Copies the samples into a mono buffer, so the longer working array need not be held, and
   * stores it under the name that later lookups use.
   */
  private keep(name: string, sound: Float32Array): AudioBuffer {
    const buffer = this.context.createBuffer(1, sound.length, this.context.sampleRate);
    buffer.getChannelData(0).set(sound);
    this.samples.set(name, buffer);
    return buffer;
  }

  /** The recording nearest to a pitch, and how fast it must run. */
  private find(instrument: Instrument, frequency: number): { buffer: AudioBuffer; rate: number } {
    // Pitch as a key number with 12 to the octave: 440 Hz is 69, 880 Hz is 81. The frequency must
    // be positive.
    const key = 69 + 12 * Math.log2(frequency / 440);
    if (!instrument.player) {
      // An instrument without a player is the drum kit. The half tone within the octave picks the
      // drum, and the octave sets its speed: keys 60 to 71 run at 1, an octave up at about 1.41,
      // an octave down at about 0.71.
      const whole = Math.round(key);
      return { buffer: this.drumOf(whole % 12), rate: 2 ** ((Math.floor(whole / 12) - 5) / 2) };
    }
    // Rounds to a multiple of four, so a recording is shifted by about two half tones at most: key
    // 69 uses the recording of 68 and runs it a little faster.
    const recorded = Math.round(key / reach) * reach;
    return { buffer: this.sampleOf(instrument, recorded), rate: frequency / pitchOf(recorded) };
  }

  /** Records what a tune needs, so that nothing has to be worked out while it plays. */
  async prepare(notes: readonly { instrument: Instrument; frequency: number }[]): Promise<void> {
    for (const { instrument, frequency } of notes) {
      this.find(instrument, frequency);
      // Gives the page a turn between notes, so a long module does not freeze it. Repeated pitches
      // find their recording in the map.
      await new Promise((resolve) => setTimeout(resolve));
    }
  }

  // ── Notes ──

  /** A note ends the one before it on its channel. */
  play({ instrument, frequency, channel, at, volume, fx, row, ticks }: Sounding): void {
    const place = this.channels[channel];
    if (!place || frequency <= 0) return;
    // With 0.12 s rows of 6 ticks, a tick is 0.02 s.
    const tick = row / ticks;
    const [kind, high, low] = [fx.charAt(0), Number.parseInt(fx.charAt(1), 16), Number.parseInt(fx.charAt(2), 16)];
    const amount = high * 16 + low;
    // A time already past is moved to now. Effect D adds its ticks, so 'D03' starts 0.06 s later,
    // and the previous note sounds until then because it is ended at this same moment.
    const start = Math.max(at, this.context.currentTime) + (kind === 'D' ? amount * tick : 0);
    this.endVoice(place, start);
    const voice = this.makeVoice(instrument, place.input);
    place.voice = voice;
    // Also gives the ramp of effect A its starting point; a ramp runs from the event before it.
    voice.gain.setValueAtTime(volume * instrument.gain, start);
    // A very short exponential fall instead of a jump, which would be heard as a click.
    if (kind === 'C') voice.gain.setTargetAtTime(0, start + amount * tick, 0.01);
    // 'A00' still fades over one tick rather than in no time.
    if (kind === 'A') voice.gain.linearRampToValueAtTime(0, start + Math.max(1, amount) * tick);

    // '037' on an instrument that plays chords starts three sources together, at 0, 3 and 7 half
    // tones. On others `bend` runs one source through the same steps.
    const isChord = kind === '0' && amount > 0 && instrument.playsChords;
    // With 6 ticks, '902' gives 3 strokes, at ticks 0, 2 and 4. They share one voice, so the next
    // note ends them together.
    const strokes = kind === '9' && amount > 0 ? Math.ceil(ticks / amount) : 1;
    for (let stroke = 0; stroke < strokes; stroke++) {
      for (const step of isChord ? [0, high, low] : [0]) {
        const source = this.start(instrument, frequency * 2 ** (step / 12), voice, start + stroke * amount * tick);
        if (!isChord) this.bend(source.detune, start, kind, high, low, tick, ticks);
      }
    }
  }

  /**
   * The sends branch off after the voice's gain, so volume and fades act on echo and room as well.
   * Drums have no player and take the defaults: no echo and a little room.
   */
  private makeVoice({ player }: Instrument, output: AudioNode): GainNode {
    const voice = this.context.createGain();
    const { echo = 0, room = 0.08 }: Partial<Player> = player ? players[player] : {};
    voice.connect(output);
    for (const [share, target] of [
      [echo, this.echo],
      [room, this.room],
    ] as const) {
      if (share === 0) continue;
      const send = this.context.createGain();
      send.gain.value = share;
      voice.connect(send);
      send.connect(target);
    }
    return voice;
  }

  private start(instrument: Instrument, frequency: number, output: AudioNode, at: number): AudioBufferSourceNode {
    const { buffer, rate } = this.find(instrument, frequency);
    const source = this.context.createBufferSource();
    source.buffer = buffer;
    source.playbackRate.value = rate;
    source.connect(output);
    // No stop is scheduled: a source ends with its recording, and a note cut earlier is silenced
    // through its voice.
    source.start(at);
    return source;
  }

  /** Lets the pitch run, in hundredths of a half tone, while the note lasts. */
  private bend(detune: AudioParam, at: number, kind: string, high: number, low: number, tick: number, ticks: number) {
    const amount = high * 16 + low;
    if (kind === '0' && amount > 0) {
      const steps = [0, high * 100, low * 100];
      // One step a tick for two seconds: '037' repeats 0, 300, 700. The tick has to be greater
      // than 0 for this loop to end.
      for (let step = 0; step * tick < 2; step++) detune.setValueAtTime(steps[step % 3]!, at + step * tick);
    } else if (kind === '1' || kind === '2') {
      detune.setValueAtTime(0, at);
      // The slide takes one row and the pitch then stays there: '108' with 6 ticks rises 8 * 6 *
      // 6.25 = 300, three half tones.
      detune.linearRampToValueAtTime((kind === '1' ? 1 : -1) * amount * ticks * 6.25, at + ticks * tick);
    } else if (kind === '4') {
      const depth = low * 6;
      for (let step = 0; step < 60; step++) {
        // A sine written in steps of 0.02 s, beginning 0.12 s into the note and lasting 1.2 s. For
        // '446' it swings by 36 hundredths of a half tone, about once in 0.26 s. A speed of 0 is
        // taken as 1.
        detune.setValueAtTime(Math.sin(step * 0.12 * Math.max(1, high)) * depth, at + 0.12 + step * 0.02);
      }
    }
  }

  /**
   * Fades a voice from `at`, which may lie ahead, and takes it out of the graph afterwards. The
   * channel forgets it at once, so a second call finds nothing to end.
   */
  private endVoice(channel: Channel, at: number): void {
    const { voice } = channel;
    if (!voice) return;
    voice.gain.cancelAndHoldAtTime(at); // A fade that is cut short stays where it has come to.
    voice.gain.setTargetAtTime(0, at, release);
    // Twelve time constants, 0.3 s, leave nothing audible. For an end 0.1 s ahead the voice is
    // disconnected after 0.4 s.
    const wait = Math.max(0, at - this.context.currentTime) + release * 12;
    setTimeout(() => voice.disconnect(), wait * 1000);
    channel.voice = undefined;
  }

  /**
   * Ends the notes but leaves echo and room alone, so their tails still ring out.
   */
  silence(): void {
    for (const channel of this.channels) this.endVoice(channel, this.context.currentTime);
  }

  /**
   * Final for this synth: a closed context cannot run again, so playing afterwards takes a new
   * one.
   */
  close(): void {
    void this.context.close();
  }
}
