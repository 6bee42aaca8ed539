import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { ensureFolder, vfs } from '#shell/files.ts';
import { siteHosts } from '#shell/sites/hosts.ts';
import { inLanguage, type TextPair, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type Actor, actors } from '../actors/portraits.ts';
import { woofinSize } from '../actors/woofin.ts';
import { actorsFolder } from '../diary.ts';
import { say } from '../english.ts';
import { Raster } from '../figure/raster.ts';
import { pictureOf } from '../figure/svg.ts';
import { appPinnet } from '../pinnet.ts';

interface Visit {
  el: HTMLElement;
  /** Where it came in, and will leave again. */
  startX: number;
  leftOfPinnet: boolean;
  bubbleTimer: ReturnType<typeof setTimeout> | undefined;
  life: Lifetime;
  isLeaving?: boolean;
  /** Its picture follows its classes. */
  tell: () => void;
}

const walkTime = 1700;
const followTime = 900;
const notInstalled: TextPair = [
  'Не установлен. Нужен компакт-диск Quorvex Deskwell 97.',
  'Not installed. Requires the Quorvex Deskwell 97 CD.',
];

/** The characters of the gallery, and the one of them that comes to visit. */
class PinnetActors {
  readonly actors = actors;
  woofin: Visit | null = null;

  find(id: string): Actor | undefined {
    return actors.find((actor) => actor.id === id);
  }

  status(id: string): string {
    if (id === 'pinnet') return inLanguage(['Установлен. Сейчас работает.', 'Installed. Currently active.']);
    if (id !== 'woofin') return inLanguage(notInstalled);
    return this.woofinKnown()
      ? inLanguage(['Deskwell 2000. Заходит в гости, если позвать.', 'Deskwell 2000. Visits when invited.'])
      : inLanguage(['Только в Deskwell 2000.', 'Deskwell 2000 only.']);
  }

  portrait(id: string, size = 96): string {
    const wardrobe = window.pinnetWardrobe;
    if (id === 'pinnet' && wardrobe) return wardrobe.previewSvg(wardrobe.getOutfit(), Math.round(size * 0.78));
    const paint = this.find(id)?.paint;
    if (!paint) return plainClip(size);
    const raster = new Raster(84, 76);
    paint(raster);
    const { markup, width, height } = pictureOf(raster);
    const scale = size / Math.max(width, height);
    return `<span class="pinnet-portrait" style="width:${Math.round(width * scale)}px;height:${Math.round(height * scale)}px">${markup}</span>`;
  }

  /** Why a chosen actor does not come; true when that was told. */
  explainMissing(id: string): boolean {
    const actor = this.find(id);
    if (!actor || id === 'pinnet') return false;
    const title = t('pinnet.optTitle');
    if (id === 'woofin') {
      winManager.openDialog({ title, icon: 'info', message: t('pinnet.galleryDeskwell2000') });
      appPinnet.reactToSwitch(id);
      return true;
    }
    const { inserted, label } = vfs.cdRomState;
    const message = inserted ? t('pinnet.galleryWrongCd', label) : t('pinnet.galleryInsertCd');
    const buttons = [{ text: 'OK', primary: true, onClick: () => appPinnet.reactToSwitch(id) }];
    winManager.openDialog({ title, icon: 'warning', message, buttons });
    return true;
  }

  // ── Files ──

  /** The file of the second actor appears in the folder of actors, once. */
  addWoofinFile(): boolean {
    const folder = vfs.resolvePath(actorsFolder);
    if (!folder?.children || vfs.exists(actorsFolder, 'WOOFIN.ACS')) return false;
    return vfs.writeFile(actorsFolder, 'WOOFIN.ACS', actorFile('woofin', '14.06.1999'));
  }

  /** On a new machine the assistant's own file lies there. */
  installFiles(): void {
    const state = window.pinnetTalk?.state;
    if (!state || state.flags.installed) return;
    ensureFolder(actorsFolder);
    vfs.writeFile(actorsFolder, 'PINNET.ACT', actorFile('pinnet', '19.11.1997'));
    state.flags.installed = true;
    window.pinnetTalk?.saveState();
  }

  openOutfitFile(name: string): boolean {
    const wardrobe = window.pinnetWardrobe;
    const item = wardrobe?.items.find(({ file }) => file.toLowerCase() === name.toLowerCase());
    if (!wardrobe || !item) return false;
    appPinnet.show();
    if (wardrobe.isOwned(item.id)) {
      wardrobe.equip(item.id);
      appPinnet.speak(`Надел: <strong>${item.name}</strong>. ${item.quip}`, [], '✨');
    } else {
      const open = { text: '• Открыть гардероб', action: () => appPinnet.openWardrobeSite() };
      appPinnet.speak(
        `Файл <strong>${item.file}</strong> есть, а наряда в гардеробе нет. Наверное, загрузка не закончилась. Скачайте его ещё раз на <strong>${siteHosts.pinnet}</strong>.`,
        [open],
        '📦',
      );
    }
    return true;
  }

  // ── The visit ──

  woofinHere(): boolean {
    return this.woofin !== null;
  }

  woofinKnown(): boolean {
    return (window.pinnetTalk?.state.arc ?? 0) >= 7;
  }

  /** It runs in from the farther edge of the screen and sits down beside the assistant. */
  woofinEnter(seated?: () => void): void {
    if (this.woofin) {
      seated?.();
      return;
    }
    const { x, y, leftOfPinnet, startX } = besidePinnet();
    const life = new Lifetime();
    const bubble = make('span', 'pinnet-woofin-bubble');
    const el = make('div', 'pinnet-woofin walking', bubble);
    el.style.left = `${startX}px`;
    el.style.top = `${y}px`;
    el.classList.toggle('faces-right', leftOfPinnet);
    document.body.append(el);
    const tell = moving(el, life);
    this.woofin = { el, startX, leftOfPinnet, bubbleTimer: undefined, life, tell };
    el.addEventListener('click', () => this.woofinBark(), { signal: life.signal });
    void el.offsetWidth; // The run begins there.
    el.style.transition = `left ${walkTime}ms linear`;
    el.style.left = `${x}px`;
    this.sitDown(walkTime + 60, seated);
  }

  private sitDown(afterwards: number, seated?: () => void): void {
    const { el, life, tell, leftOfPinnet } = this.woofin as Visit;
    life.after(afterwards, () => {
      if (!el.classList.contains('walking') || this.woofin?.isLeaving) return;
      el.classList.replace('walking', 'sitting');
      el.classList.toggle('faces-right', leftOfPinnet);
      tell();
      seated?.();
    });
  }

  /** The assistant has moved, and its friend runs after it. */
  woofinFollow(): void {
    const visit = this.woofin;
    if (!visit?.el.classList.contains('sitting')) return;
    const { x, y, leftOfPinnet, startX } = besidePinnet();
    if (Math.hypot(x - visit.el.offsetLeft, y - visit.el.offsetTop) < 20) return;
    const { el, tell } = visit;
    Object.assign(visit, { leftOfPinnet, startX });
    el.classList.replace('sitting', 'walking');
    el.classList.toggle('faces-right', x > el.offsetLeft);
    tell();
    el.style.transition = `left ${followTime}ms linear, top ${followTime}ms linear`;
    el.style.left = `${x}px`;
    el.style.top = `${y}px`;
    this.sitDown(followTime + 60);
  }

  woofinBark(text = 'Гав!'): boolean {
    appPinnet.sound('playWoofinBark');
    const bubble = this.woofin?.el.querySelector('.pinnet-woofin-bubble');
    if (!this.woofin || !bubble) return false;
    const { tell } = this.woofin;
    bubble.textContent = say(text);
    bubble.classList.add('visible');
    tell();
    clearTimeout(this.woofin.bubbleTimer);
    this.woofin.bubbleTimer = setTimeout(() => {
      bubble.classList.remove('visible');
      tell();
    }, 1700);
    return true;
  }

  woofinLeave(gone?: () => void): boolean {
    const visit = this.woofin;
    if (!visit?.el.isConnected) {
      this.woofin = null;
      gone?.();
      return false;
    }
    const { el, startX, leftOfPinnet, life, tell } = visit;
    visit.isLeaving = true;
    el.classList.remove('sitting');
    el.classList.toggle('faces-right', !leftOfPinnet);
    el.classList.add('walking');
    tell();
    el.style.transition = `left ${walkTime}ms linear`;
    el.style.left = `${startX}px`;
    life.after(walkTime + 60, () => {
      this.removeWoofin();
      gone?.();
    });
    return true;
  }

  removeWoofin(): void {
    clearTimeout(this.woofin?.bubbleTimer);
    this.woofin?.life.end();
    this.woofin?.el.remove();
    this.woofin = null;
  }
}

/** Where the dog sits, on the side where there is more room, and where it comes in. */
function besidePinnet(): { x: number; y: number; leftOfPinnet: boolean; startX: number } {
  const { left, right, bottom } = appPinnet.charEl.getBoundingClientRect();
  const leftOfPinnet = left > innerWidth / 2;
  return {
    x: Math.round(leftOfPinnet ? left - woofinSize.width - 16 : right + 16),
    y: Math.round(bottom - woofinSize.height),
    leftOfPinnet,
    startX: leftOfPinnet ? -woofinSize.width : innerWidth,
  };
}

/** A dog that a worker keeps moving; answers how to tell it what it does. */
function moving(el: HTMLElement, life: Lifetime): () => void {
  const canvas = make('canvas');
  Object.assign(canvas, woofinSize);
  el.prepend(canvas);
  const worker = new Worker(new URL('../actors/woofin-worker.ts', import.meta.url), { type: 'module' });
  life.onEnd(() => worker.terminate());
  const surface = canvas.transferControlToOffscreen();
  worker.postMessage(surface, [surface]);
  const tell = () =>
    worker.postMessage({ sits: el.classList.contains('sitting'), barks: el.querySelector('.visible') !== null });
  tell();
  return tell;
}

const actorFile = (id: string, date: string) => ({
  type: 'file' as const,
  icon: 'pinnet',
  app: 'pinnet-actor',
  size: '412 KB',
  date,
  content: id,
});

/** The bare wire, for when there is nobody to dress it. */
const plainClip = (size: number): string =>
  `<svg width="${size}" height="${size}" viewBox="0 0 68 76"><path fill="none" stroke="#334155" stroke-width="5" stroke-linecap="round" d="M26 68V20a14 14 0 0 1 28 0V62a10 10 0 0 1-20 0V24a6 6 0 0 1 12 0V60"/></svg>`;

export const pinnetActors = new PinnetActors();

declare global {
  interface Window {
    pinnetActors?: PinnetActors;
  }
}
window.pinnetActors = pinnetActors;
