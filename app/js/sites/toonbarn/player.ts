/*
 * Plays the pictures of one episode in order: it draws each one, has its line spoken or mumbled,
 * and moves on when the picture has had its time. Timers belong to `showing`, a child of the
 * page's lifetime, and `show` ends the old child before it makes a new one, so the timers of two
 * pictures don't overlap. `toggle` leads to `pause` or `show`, and `show` hands a running film to
 * `run`, whose second timer calls `show` again or pauses after the last picture.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { drawFrame } from './art/draw-frame.ts';
import { cast } from './cast.ts';
import { type Episode, secondsOf } from './frames.ts';

interface Voice {
  speakLine(who: string, text: string): boolean;
  playBeepTone(frequency: number, seconds?: number): void;
}

/** Shows an episode on the page's canvas until the page goes. */
export class Player {
  private readonly root: HTMLElement;
  private readonly episode: Episode;
  private readonly voice: Voice;
  private readonly life: Lifetime;
  private showing: Lifetime;
  isPlaying = false;
  frameIndex = 0;
  private tick = 0;
  private isTalking = false;

  constructor(root: HTMLElement, episode: Episode, voice: Voice, life: Lifetime) {
    this.root = root;
    this.episode = episode;
    this.voice = voice;
    this.life = life;
    this.showing = life.child();
    // Speech belongs to the browser and not to the page, so `pause` has to cancel it when the page
    // ends.
    life.onEnd(() => this.pause());
    this.draw();
    this.mark();
  }

  private draw(): void {
    drawFrame(this.root.querySelector('canvas'), this.episode, this.frameIndex, this.tick, this.isTalking);
  }

  /** The button, and the holes of the film that have gone by. */
  private mark(): void {
    const button = this.root.querySelector('.toonbarn-btn-play');
    const isOver = !this.isPlaying && this.frameIndex === this.episode.frames.length - 1;
    if (button) button.textContent = this.isPlaying ? '❚❚ Пауза' : isOver ? '↺ Ещё раз' : '► Смотреть';
    for (const [index, hole] of this.root.querySelectorAll('[data-frame]').entries())
      hole.classList.toggle('is-past', index <= this.frameIndex);
  }

  toggle(): void {
    if (this.isPlaying) {
      this.pause();
      return;
    }
    const isOver = this.frameIndex === this.episode.frames.length - 1;
    // The tune plays at the start and on a replay, but not when a film paused halfway goes on.
    if (this.frameIndex === 0 || isOver) this.jingle();
    // Must be set before `show`, which reads it to choose between running and a still drawing.
    this.isPlaying = true;
    this.show(isOver ? 0 : this.frameIndex);
  }

  pause(): void {
    this.showing.end();
    this.isPlaying = false;
    this.isTalking = false;
    window.speechSynthesis?.cancel();
    this.draw();
    this.mark();
  }

  /** Goes to a picture; a film that runs goes on from there. */
  show(index: number): void {
    this.showing.end();
    this.showing = this.life.child();
    this.frameIndex = index;
    this.mark();
    if (this.isPlaying) this.run(this.showing);
    else this.draw();
  }

  private run(life: Lifetime): void {
    const frame = this.episode.frames[this.frameIndex];
    if (!frame) return;
    const { who, text } = frame;
    const member = who && text ? cast[who] : undefined;
    const isVoiced = member !== undefined && this.voice.speakLine(who ?? '', text);
    const least = secondsOf(frame) * 1000;
    const begun = performance.now();
    const isSpoken = () => isVoiced && window.speechSynthesis.speaking;
    this.isTalking = member !== undefined;
    this.draw();

    life.every(80, () => {
      this.tick++;
      // Without a voice the mouth stops 600 ms before the picture may change: 50 characters give
      // 4500 ms, so it moves for 3900.
      this.isTalking = member !== undefined && (isSpoken() || performance.now() - begun < least - 600);
      if (this.isTalking && member && !isVoiced && this.tick % 2)
        this.voice.playBeepTone(member.tone * (0.86 + 0.28 * Math.random()), 0.07); // Mumbles where nobody can speak.
      this.draw();
    });
    life.every(100, () => {
      const passed = performance.now() - begun;
      // A slow voice may hold the picture, but for three times its time at most, so 4.5 seconds
      // can become 13.5.
      if (passed < least || (isSpoken() && passed < least * 3)) return;
      if (this.frameIndex < this.episode.frames.length - 1) this.show(this.frameIndex + 1);
      else this.pause();
    });
  }

  private jingle(): void {
    // The notes hang on `life`, since `toggle` calls `show` next, and that would end them along
    // with `showing`.
    for (const [index, tone] of [523, 659, 784, 1047].entries())
      this.life.after(index * 90, () => this.voice.playBeepTone(tone, 0.12));
  }
}
