import { pack, type SaveRecord, write } from '../rules/save.ts';
import { CHAPTERS } from '../tables/chapters.ts';
import { Gfx } from './gfx.ts';
import type { Screen } from './screens/menu.ts';
import type { VN } from './vn.ts';

interface Host {
  readonly vn: VN;
  readonly store: Parameters<typeof write>[0];
  readonly place: string;
  readonly gfx: Gfx;
  /** The screen that stands behind the words, if one does. */
  readonly behind: Screen | null;
  say(text: string): void;
}

/** Writes the play down, with a small picture of where it stands. */
export class Keeping {
  private readonly host: Host;

  constructor(host: Host) {
    this.host = host;
  }

  /** Over a field the scene that is under way is kept, too. */
  saveTo(key: number | string, kind: string, name: string, resume: string | null): boolean {
    const { vn, store, place } = this.host;
    const { state, story } = vn;
    try {
      state.scene = { ...story.snapshot(), busy: vn.active };
      state.resume = resume;
      const thumb = resume ? null : this.thumb();
      const record: SaveRecord = pack(state, { place, thumb }, kind);
      write(store, key, record, `${CHAPTERS[state.chapter]!.short}${place ? ` · ${place}` : ''}`);
      if (name) this.host.say(`Сохранено: ${name}`);
      return true;
    } catch (error) {
      console.warn('The game could not be saved', error);
      this.host.say('Не удалось сохранить');
      return false;
    } finally {
      state.resume = null;
    }
  }

  thumb(): string | null {
    const { vn, behind, gfx } = this.host;
    try {
      const small = document.createElement('canvas');
      small.width = 160;
      small.height = 120;
      const pen = small.getContext('2d')!;
      pen.imageSmoothingEnabled = false;
      if (behind || vn.hasStage) {
        const whole = new Gfx();
        if (behind) behind.draw(whole);
        else {
          vn.drawStage(whole.g);
          vn.drawBusts(whole.g);
        }
        pen.drawImage(whole.canvas, 0, 0, 160, 120);
        whole.destroy();
      } else pen.drawImage(gfx.low, 0, 0, 160, 120);
      return small.toDataURL('image/jpeg', 0.7);
    } catch {
      return null;
    }
  }
}
