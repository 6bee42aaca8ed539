// A song as one sees it: who sings, who has come, and the words below.
import { maps } from '../rules/data.ts';
import type { Hearing } from '../rules/hearing.ts';
import type { Tale } from '../rules/tale.ts';
import type { Singing } from '../screens/singing.ts';
import type { Pen } from './brush.ts';
import { picture } from './scenery.ts';
import { paintFoeOf, type WorldView } from './world-view.ts';

interface Sung {
  singing: Singing;
  tale: Tale;
  /** Whose song it is; nobody's at the beginning of an evening. */
  hearing: Hearing | undefined;
  /** One more press, and the song is left. */
  isLeaving: boolean;
}

export class SongView {
  private readonly view: WorldView;

  constructor(view: WorldView) {
    this.view = view;
  }

  draw(pen: Pen, seconds: number, { singing, tale, hearing, isLeaving }: Sung): void {
    const { view } = this;
    // The wedding is recognised by this one hearing id. It swaps the single singer and his
    // listener for the whole crowd, and gives the camera a sway of its own.
    const isWedding = hearing?.id === 'nebo';
    const isOpening = !hearing;
    const travel = Object.keys(maps);
    const { time } = singing;
    // Without a hearing, the opening visits the maps in turn for 4.8 seconds each and starts over
    // after the last. At 10 seconds the index is 2, the third map.
    const place = isOpening ? travel[Math.floor(time / 4.8) % travel.length]! : tale.state.map;
    // In the opening the target runs from 680 to 1112 during each stay, and starts again just as
    // the map changes. At the wedding it swings slowly between 680 and 1520. Otherwise it rests on
    // the hero.
    const sweep = isOpening
      ? 480 + (time % 4.8) * 90 + 200
      : isWedding
        ? 1100 + Math.sin(time * 0.13) * 420
        : tale.state.x;
    // This must come before any drawing: it picks the scenery and settles the camera, which the
    // positions below read. In the opening it jumps every frame, so the camera keeps to the sweep
    // without lagging.
    view.look(place, sweep, seconds, isOpening);
    view.drawBack(pen);
    if (isWedding) this.drawGuests(pen, tale, singing);
    else {
      // Actors are placed in the map's units, so half a picture is added to the camera to keep the
      // singer centred while the land slides by. The foe below is placed in picture units and
      // needs no camera.
      const middle = view.camera + 480;
      const mouth = singing.isReady ? singing.mouth('usta') : 0;
      view
        .actor(pen, {
          who: 'usta',
          x: isOpening ? middle : middle + 170,
          y: 0.6,
          pose: isOpening ? 'walk' : 'sing',
          mood: mouth > 0.1 ? 'joy' : 'calm',
          mouth,
          flip: isOpening ? 1 : -1,
        })
        .draw();
      if (hearing) {
        pen.save();
        pen.translate(330, 530);
        pen.scale(0.86, 0.86);
        paintFoeOf(pen, hearing.id, {
          time: view.time,
          mouth: singing.mouth('foe'),
          loud: 0,
          isCalm: singing.mouth('foe') < 0.05,
        });
        pen.restore();
      }
    }
    view.drawFront(pen);
    this.drawLyrics(pen, singing, isOpening, isLeaving);
  }

  /** Everybody who was listened to has come. */
  private drawGuests(pen: Pen, tale: Tale, singing: Singing): void {
    const { view } = this;
    // The first of the choir is left out, and the hero goes in after the next two: from a, b, c,
    // d, e comes b, c, usta, d, e.
    const came = [...tale.choir.slice(1, 3), 'usta', ...tale.choir.slice(3)];
    tale.guests.forEach((id, at) => {
      const x = 560 + at * 62 - view.camera;
      pen.save();
      // The absolute sine makes hops of up to 12 units that never sink below 452, and `at` shifts
      // the beat so that neighbours don't jump together.
      pen.translate(x, 452 + Math.abs(Math.sin(view.time * 3.6 + at)) * -12);
      pen.scale(0.4, 0.4);
      paintFoeOf(pen, id, { time: view.time + at, mouth: singing.mouth('guest'), loud: 0, isCalm: at % 2 > 0 });
      pen.restore();
    });
    // The choir is drawn after the guests, and therefore stands in front of them. Three depths
    // repeat along the row: 0.3, 0.58 and 0.86.
    came.forEach((who, at) => {
      const mouth = singing.mouth(who);
      view
        .actor(pen, {
          who,
          x: 620 + at * 104,
          y: 0.3 + (at % 3) * 0.28,
          pose: mouth > 0.05 ? 'sing' : at % 2 ? 'walk' : 'sing',
          mood: 'joy',
          mouth,
          flip: at % 2 ? 1 : -1,
        })
        .draw();
    });
  }

  private drawLyrics(pen: Pen, singing: Singing, isOpening: boolean, isLeaving: boolean): void {
    pen.fillStyle = 'rgba(44,26,48,0.72)';
    pen.fillRect(0, 512, picture.width, 88);
    pen.textAlign = 'center';
    pen.fillStyle = '#ffe6a8';
    pen.textAlign = 'right';
    pen.font = '12px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.fillText(isLeaving ? 'Ещё раз — и без песни' : 'Enter дважды — без песни', 948, 528);
    pen.textAlign = 'center';
    // Until the song is ready only a waiting line is shown, its dots going from one to three. The
    // reader is not touched before that.
    if (!singing.isReady) {
      pen.font = 'italic 20px "Trebuchet MS", "Liberation Sans", sans-serif';
      pen.fillText(`Набирают воздуху${'.'.repeat(1 + (Math.floor(this.view.time * 3) % 3))}`, 480, 562);
      return;
    }
    const { lines } = singing.reader;
    const line = singing.reader.lineAt(singing.time);
    pen.font = 'bold 30px "Trebuchet MS", "Liberation Sans", sans-serif';
    if (line) pen.fillText(line.text, 480, 554);
    // The first line starting more than 0.3 seconds from now is shown as the coming one. This
    // relies on the lines being in order of time.
    const next = lines.find(({ at }) => at > singing.time + 0.3);
    pen.font = '17px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.fillStyle = 'rgba(255,246,224,0.62)';
    if (next) pen.fillText(next.text, 480, 584);
    if (!isOpening) return;
    pen.textAlign = 'center';
    pen.font = 'bold 76px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.strokeStyle = '#2c1a30';
    pen.lineWidth = 12;
    pen.lineJoin = 'round';
    // The title waits for the second half of the opening song. Its thick outline is drawn before
    // the fill, which would otherwise lose its edges.
    const isLate = singing.time > singing.score.duration * 0.5;
    if (!isLate) return;
    pen.strokeText('SKYSONG', 480, 150);
    pen.fillStyle = '#ffd878';
    pen.fillText('SKYSONG', 480, 150);
  }
}
