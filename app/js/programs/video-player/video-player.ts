/*
 * Opens player windows and keeps the settings and the last reported state that they share. The
 * window is created and returned at once, while its contents are loaded afterwards and put into
 * it. An address that does not pass as a video leads to the drawn clip.
 */
import { addTexts } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

// The buttons look up their tips as 'video.' and their own key, so these names must match the keys
// in the window's code.
addTexts({
  'video.title': ['Видеопроигрыватель', 'Media Player'],
  'video.play': ['Пуск', 'Play'],
  'video.pause': ['Пауза', 'Pause'],
  'video.stop': ['Стоп', 'Stop'],
  'video.back': ['Кадр назад', 'One frame back'],
  'video.forward': ['Кадр вперёд', 'One frame on'],
  'video.file': ['Видео с вашего компьютера...', 'Video from Your Computer...'],
  'video.position': ['Место', 'Position'],
  'video.volume': ['Громкость', 'Volume'],
  'video.unreadable': [
    'Файл «{0}» не читается: он повреждён, или такие видео проигрыватель не знает. Попробуйте MP4 или WebM.',
    'The file "{0}" cannot be read: it is damaged, or of a kind that the player does not know. Try MP4 or WebM.',
  ],
  'video.mute': ['Без звука', 'Mute'],
});

const demoName = 'DEMO_CLIP.AVI';

/** Shows films: real ones from an address, and otherwise a clip that the machine draws and plays itself. */
export class AppVideoPlayer {
  /**
   * Open windows write their state into these same fields, so the last one to write wins.
   */
  isPlaying = false;
  currentTime = 0;
  /** Length of the demonstration clip in seconds. */
  readonly duration = 45;
  volume = 0.8;
  isMuted = false;
  currentFileName = demoName;
  videoSrc: string | null = null;
  autoPlay = false;

  /** Each call opens a window; a film that was asked for starts at once. */
  open(fileName?: string | null, videoSrc?: string | null, autoPlay = Boolean(videoSrc)): WindowRecord {
    this.currentFileName = fileName || demoName;
    this.videoSrc = videoSrc ?? null;
    this.autoPlay = autoPlay;
    const opened = winManager.createWindow({
      id: newWindowId('app_mplayer_'),
      title: this.titleFor(this.currentFileName),
      icon: 'video-player',
      width: 520,
      height: 430,
      minWidth: 400,
      minHeight: 240,
    });
    void this.show(opened, this.isValidVideoUrl(videoSrc) ? videoSrc.trim() : undefined, autoPlay);
    return opened;
  }

  private async show(opened: WindowRecord, address: string | undefined, autoPlay: boolean): Promise<void> {
    const { VideoWindow } = await import('./window.ts');
    // The window may have been closed while its code was loading.
    if (opened.life.ended) return;
    const shown = new VideoWindow(this, opened, address);
    if (autoPlay) shown.play();
  }

  titleFor(fileName: string): string {
    return `${fileName} - Orvane Media Player`;
  }

  isValidVideoUrl(src: unknown): src is string {
    if (typeof src !== 'string') return false;
    const address = src.trim();
    // Bracketed names are refused before the endings are looked at, or '[SKULLHUNT.MP4]' would
    // pass.
    if (!address || (address.startsWith('[') && address.endsWith(']'))) return false;
    // One of the two is enough: 'content/playmoor/x' passes by its beginning, 'CLIP.AVI' by its
    // ending, and 'film.mkv' by neither.
    return /^(content\/|https?:\/\/|blob:|data:|\.?\/)/.test(address) || /\.(mp4|webm|og[vg]|mov|avi)$/i.test(address);
  }
}
