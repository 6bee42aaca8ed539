/*
 * Offers two list screens, one selling wares for credits and one selling rides for passes, and
 * plays the full-screen reveal that follows a ride. The list callbacks read the game state when
 * they run instead of copying it at opening. A ride deed calls ride() once per trip, drops the
 * empty answers and hands the rest to the reveal screen, which shows them one at a time on its own
 * clock. That clock moves only in draw and in key or pointer presses, and the screen needs at
 * least one meeting to draw.
 */
import { BANNERS, mostPatience } from '../../data/banners.ts';
import { CONES } from '../../data/cones.ts';
import { WARES } from '../../data/extras.ts';
import { featuredShare, type Meeting, ride } from '../../rules/extras.ts';
import { buyWare } from '../../rules/stores.ts';
import { creditsText, itemName } from '../../rules/talk.ts';
import type { UI } from '../../ui.ts';
import { conePicture, itemPicture, splashPicture } from '../card-pictures.ts';
import { ListScreen } from '../list-screen.ts';
import { bustPicture, headPicture } from '../pictures.ts';
import { colours, type Screen } from '../ui-kit.ts';
import { drawItem } from './crafts.ts';

export function openShop(ui: UI): void {
  const game = ui.game!;
  const buy = (count: number, price: number, id: string) => {
    ui.play(buyWare(game, id, price, count) ? 'buy' : 'no');
  };
  ui.show(
    new ListScreen(ui, {
      title: 'Лоток на колёсах',
      rows: () =>
        WARES.map(({ id, credits }) => ({
          id,
          name: itemName(id),
          note: `${credits} кр.`,
          icon: itemPicture(id),
          isDim: game.state.credits < credits!,
        })),
      detail: ({ id }, area) =>
        drawItem(
          ui,
          id,
          area,
          `У вас ${creditsText(game.state.credits)}. Пропуска здесь не продаются, и нигде не продаются.`,
        ),
      deeds: ({ id }) => {
        const { credits = 0 } = WARES.find((ware) => ware.id === id)!;
        // The larger purchase is held between 2 and 5: 700 credits at a price of 200 give
        // floor(3.5) = 3. With only 100 credits the count still comes out as 2, but the button is
        // disabled below two prices, so an enabled button never asks for more than the credits
        // cover.
        const most = Math.min(5, Math.max(2, Math.floor(game.state.credits / credits)));
        return [
          { name: 'Купить', isDisabled: game.state.credits < credits, act: () => buy(1, credits, id) },
          // Nobody pays for five and carries four away.
          { name: `Купить ${most}`, isDisabled: game.state.credits < credits * 2, act: () => buy(most, credits, id) },
        ];
      },
    }),
  );
}

/** Whoever gets on is seen coming through the door. */
class MeetingScreen implements Screen {
  private readonly ui: UI;
  private readonly meetings: readonly Meeting[];
  /**
   * Index of the meeting on show. It reaches the length of the list when the last one is
   * dismissed, which is why draw clamps it.
   */
  private at = 0;
  /**
   * Seconds on the reveal clock: the doors stay shut until 0.6, slide apart until 1.2, and from
   * then on the name and text are visible.
   */
  private time = 0;

  constructor(ui: UI, meetings: readonly Meeting[]) {
    this.ui = ui;
    this.meetings = meetings;
    ui.play('pull');
  }

  key(code: string): boolean {
    // Escape steps forward like the other keys and does not close the screen, so a batch is gone
    // through meeting by meeting. Other codes return false and change nothing.
    if (!['Enter', 'Space', 'KeyE', 'Escape'].includes(code)) return false;
    this.next();
    return true;
  }

  /**
   * A press during the animation only jumps to the open doors; a press after that moves on.
   * Meetings after the first restart at 0.6, not 0, so the wait before closed doors happens once
   * per batch. Past the last meeting the screen closes.
   */
  private next(): void {
    if (this.time < 1.2) this.time = 1.2;
    else if (++this.at >= this.meetings.length) this.ui.closeScreen();
    else this.time = 0.6;
  }

  draw(seconds: number): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    const before = this.time;
    this.time += seconds;
    // The clamp keeps the last meeting on show should a draw still come after next() has moved the
    // index past the end.
    const { kind, id, rarity, isAgain } = this.meetings[Math.min(this.at, this.meetings.length - 1)]!;
    const colour = rarity === 5 ? '#ffd060' : rarity === 4 ? '#c888ff' : '#78b0f0';
    // Comparing the clock before and after this step lets the sound start on the single draw that
    // crosses 1.2, not on every draw after it. Rarity 3 and below stay silent.
    if (before < 1.2 && this.time >= 1.2 && rarity > 3) this.ui.play(rarity === 5 ? 'star5' : 'star4');
    pen.fillStyle = '#0c0820';
    pen.fillRect(0, 0, 640, 480);
    // Runs from 0 to 1 between 0.6 and 1.2 seconds, so at 0.9 it is 0.5. The glow, the picture's
    // opacity and the doors all follow this one value.
    const open = Math.min(1, Math.max(0, (this.time - 0.6) / 0.6));
    const light = pen.createRadialGradient(320, 230, 10, 320, 230, 60 + open * 300);
    light.addColorStop(0, colour);
    light.addColorStop(1, 'rgba(12,8,32,0)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, 640, 480);
    const picture = kind === 'person' ? (splashPicture(id) ?? bustPicture(id, 280)) : conePicture(id, 200, 280);
    if (open > 0 && picture) {
      pen.globalAlpha = open;
      // Both boxes are centred on x = 320: a person on a canvas gets 280 pixels from 180, anything
      // else 200 pixels from 220.
      pen.drawImage(
        picture,
        kind === 'person' && picture instanceof HTMLCanvasElement ? 180 : 220,
        70,
        kind === 'person' && picture instanceof HTMLCanvasElement ? 280 : 200,
        280,
      );
      // The pen is shared with everything drawn after this, so the opacity has to go back to full
      // or the doors and text would fade too.
      pen.globalAlpha = 1;
    }
    // The doors of the coach.
    const gap = open * 230;
    // Doors are painted after the picture so that they cover it. Fully open, the left one spans
    // -150 to 90 and the right one starts at 550, leaving a 90-pixel strip of door at either edge.
    for (const side of [-1, 1]) {
      pen.fillStyle = '#24346c';
      pen.fillRect(320 + (side < 0 ? -240 - gap : gap), 30, 240, 390);
      pen.fillStyle = '#ffe49c';
      pen.fillRect(320 + (side < 0 ? -200 - gap : 60 + gap), 90, 140, 120);
      pen.fillStyle = '#e0b850';
      pen.fillRect(320 + (side < 0 ? -240 - gap : gap), 270, 240, 5);
    }
    if (open >= 1) {
      const name = kind === 'person' ? this.ui.game!.kitOf(id).name : CONES[id]!.name;
      blocks.text(name, 320, 388, { align: 'center', bold: true, serif: true, size: 26, colour });
      blocks.text('★'.repeat(rarity), 320, 412, { align: 'center', colour });
      const line =
        kind === 'person'
          ? isAgain
            ? 'Вы уже знакомы. Solvarin написал об этом картину.'
            : this.ui.game!.kitOf(id).line
          : CONES[id]!.text;
      blocks.text(line, 320, 440, { align: 'center', most: 600 });
    }
    // The whole area is one target, so a pointer press does the same as the keys.
    blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'next', { act: () => this.next() });
  }
}

export function openPasses(ui: UI): void {
  const game = ui.game!;
  const go = (key: string, times: number) => {
    // Rides that return undefined are dropped, so a batch that succeeds only in part still shows
    // what it got. The refusal sound is left for a batch with no meeting at all.
    const meetings = Array.from({ length: times }, () => ride(game, key)).filter((one) => one !== undefined);
    if (meetings.length) ui.show(new MeetingScreen(ui, meetings));
    else ui.play('no');
  };
  ui.show(
    new ListScreen(ui, {
      title: () => `Лишние вагоны (пропусков: ${game.itemCount('pass')})`,
      rows: () =>
        Object.entries(BANNERS).map(([id, { name, featured, pass }]) => ({
          id,
          name,
          icon: headPicture(featured ?? 'mirrel', 26),
          note: pass > 1 ? `${pass} пропуска` : '',
        })),
      detail: ({ id }, { x, y, width }) => {
        const { blocks } = ui;
        const { name, featured, about, stars, party } = BANNERS[id]!;
        // Without a featured person the portrait changes every 1.8 seconds through the keys of
        // stars. With four keys, 9000 ms gives floor(5) % 4 = 1, the second key.
        const shown = featured ?? Object.keys(stars)[Math.floor(performance.now() / 1800) % Object.keys(stars).length]!;
        const picture = splashPicture(shown);
        if (picture) blocks.pen.drawImage(picture, x, y, 150, 210);
        else blocks.pen.drawImage(bustPicture(shown, 150), x, y);
        blocks.wrap(name, x + 164, y + 16, width - 164, { bold: true, serif: true, size: 17, colour: colours.gold });
        const share = Math.round(featuredShare(id, game.state.party) * 100);
        // A banner without an entry counts as zero waited and not sure, so the text gives the
        // percentage and the full mostPatience.
        const [waited = 0, isSure = 0] = game.state.pity[id] ?? [];
        const words = featured
          ? `${game.kitOf(featured).name}: ${isSure ? 'теперь наверняка' : `${share}% от пяти звёзд, после другого наверняка`}.${party ? ` С ${game.kitOf(party).name} в отряде чаще.` : ''}`
          : 'Кто угодно из постоянных.';
        blocks.wrap(`${words}\nНе позже чем через ${mostPatience - waited}.`, x + 164, y + 62, width - 164, {
          size: 11,
        });
        blocks.wrap(about, x, y + 232, width);
      },
      deeds: ({ id }) => {
        const { pass } = BANNERS[id]!;
        // Counts rides, not passes: 7 passes on a banner that takes 2 give 3 rides.
        const count = Math.floor(game.itemCount('pass') / pass);
        return [
          { name: 'Проехать', isDisabled: count < 1, act: () => go(id, 1) },
          {
            name: `Проехать ${Math.min(10, Math.max(2, count))} раз`,
            isDisabled: count < 2,
            // The label never shows less than 2, while this count can be lower, but then the
            // button is disabled. From 2 rides upwards the two numbers agree, both stopping at 10.
            act: () => go(id, Math.min(10, count)),
          },
        ];
      },
    }),
  );
}
