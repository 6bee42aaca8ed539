import { t } from '../texts.ts';

/** The little slider over the speaker; a press, a key or a change of window outside it dismisses it. */
export class VolumePopup {
  volumePopupEl: HTMLElement | undefined;
  private listening: AbortController | undefined;

  toggle(speaker: HTMLElement): void {
    if (this.volumePopupEl) this.closeVolumePopup();
    else this.open(speaker);
  }

  private open(speaker: HTMLElement): void {
    const sound = window.soundSys;
    const popup = document.createElement('div');
    popup.className = 'volume-popup';
    const title = document.createElement('div');
    title.textContent = t('tray.volume');
    const groove = document.createElement('div');
    groove.className = 'volume-groove';
    const slider = document.createElement('input');
    slider.type = 'range';
    slider.className = 'sndvol-master-slider';
    slider.value = String(Math.round(sound.masterVolume * 100));
    slider.addEventListener('input', () => {
      if (sound.muted) sound.setMuted(false);
      sound.setVolume(Number(slider.value) / 100);
    });
    slider.addEventListener('change', () => sound.playDing()); // How loud it is now.
    groove.append(slider);
    const mute = document.createElement('label');
    mute.className = 'checkbox';
    const box = document.createElement('input');
    box.type = 'checkbox';
    box.className = 'sndvol-master-mute';
    box.checked = sound.muted;
    box.addEventListener('change', () => sound.toggleMute());
    mute.append(box, t('tray.mute'));
    popup.append(title, groove, mute);
    document.body.append(popup);
    this.volumePopupEl = popup;

    const { left, width } = speaker.getBoundingClientRect();
    const wished = left + width / 2 - popup.offsetWidth / 2;
    popup.style.left = `${Math.round(Math.min(wished, innerWidth - popup.offsetWidth - 2))}px`;
    slider.focus();
    this.listen(speaker);
  }

  private listen(speaker: HTMLElement): void {
    this.listening = new AbortController();
    const options = { capture: true, signal: this.listening.signal };
    const isOutside = ({ target }: Event) =>
      !(target instanceof Node && (this.volumePopupEl?.contains(target) || speaker.contains(target)));
    window.addEventListener('pointerdown', (event) => isOutside(event) && this.closeVolumePopup(), options);
    window.addEventListener(
      'keydown',
      (event) => (isOutside(event) || event.key === 'Escape' || event.key === 'Enter') && this.closeVolumePopup(),
      options,
    );
    window.addEventListener('blur', ({ target }) => target === window && this.closeVolumePopup(), options);
  }

  closeVolumePopup(): void {
    this.listening?.abort();
    this.volumePopupEl?.remove();
    this.volumePopupEl = undefined;
  }
}
