/*
 * Puts the quest into a window and turns clicks into sentences. A click on a thing becomes a
 * pending sentence; the frame loop walks the hero there, and on arrival the sentence goes to the
 * quest, which changes the state and returns a reply. The reply is then told line by line, and a
 * change of room or the victory comes after the last one. While more is to come, inDialogue holds
 * back new sentences. The deed is done before its words are spoken, so closing the window in the
 * middle loses talk but no progress.
 */
import './verbix-quest.css';
import { createSaves } from '#kits/games/saves.ts';
import { make } from '#lib/make.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import {
  drawBasementBackground,
  drawGallibrand,
  drawItem,
  drawLabBackground,
  drawRooftopBackground,
  height,
  width,
} from './paint.ts';
import { carryOut, handle, hasItem, isGone, newQuest, type QuestState, type Reply, type Speaker } from './quest.ts';
import { chimneyAt, type Hotspot, type RoomId, rooms } from './rooms.ts';
import { type ItemId, items, type Verb, verbs } from './script.ts';

interface Item {
  id: ItemId;
  name: string;
}
/**
 * Holds verb and item as they were at the click, so that what is chosen while he walks does not
 * change what he set out to do.
 */
interface Sentence {
  hotspot: Hotspot;
  verb: Verb;
  item: Item | undefined;
}
interface Point {
  x: number;
  y: number;
}

/** One night, as it stands when its window or the machine is closed. */
interface Night {
  state: QuestState;
  room: RoomId;
  x: number;
  y: number;
}

const defaultVerb: Verb = 'Look';
const help = `<p><b>How to play</b> (I meant to draw this page.)</p>
  <p>Choose a verb, then a thing in the picture. Without a verb he looks.</p>
  <p>To use what you carry: <b>Use</b>, the thing in your pocket, then the other thing.</p>
  <p>While somebody is talking, a click goes on to what he says next.</p>
  <p>Lost? There is a duck by the window. Take it, and talk to it.</p>`;
/** The hero stands there when a new night begins. */
const start: Point = { x: 190, y: 138 };
/**
 * How close to the target counts as arrived, in units of the picture.
 */
const near = 2;
/**
 * Milliseconds a line must have stood before a click may skip it.
 */
const readable = 350;
/**
 * Where his feet may go. A click outside is brought to the nearest edge instead of being refused.
 */
const ground = { top: 126, bottom: 152, left: 12, right: 308 };
/**
 * Where the bubbles of the others hang. The hero is left out because his bubble is placed from
 * where he stands.
 */
const speakers: Readonly<Record<Exclude<Speaker, 'gallibrand'>, Point>> = {
  pip: { x: 137, y: 66 },
  ghost: { x: 166, y: 48 },
  knight: { x: 172, y: 58 },
  server: { x: 225, y: 30 },
};

export class AppVerbixQuest {
  readonly width = width;
  readonly height = height;
  win: WindowRecord | undefined;
  canvas: HTMLCanvasElement | undefined;
  ctx: CanvasRenderingContext2D | undefined;
  /**
   * He stands still when target and position agree. Whoever puts him somewhere must set both, or
   * the next update walks him back to the old target.
   */
  readonly gallibrand = {
    ...start,
    targetX: start.x,
    targetY: start.y,
    speed: 78,
    isWalking: false,
    walkFrame: 0,
    animTimer: 0,
    direction: 'left' as 'left' | 'right',
  };
  currentRoom: RoomId = 'lab';
  currentVerb: Verb = defaultVerb;
  selectedItem: Item | undefined;
  hoverTarget: Hotspot | undefined;
  pendingAction: Sentence | undefined;
  /** What he was told last, while it is being answered. */
  private answered = '';
  inDialogue = false;
  state: QuestState = newQuest();
  animId = 0;
  subtitleTimer: ReturnType<typeof setTimeout> | undefined;
  private time = 0;
  /**
   * The check looks at the room alone, because rooms is indexed with it and an unknown one would
   * break the picture and the clicks. Missing data becomes the word undefined, which is no room,
   * and is turned down as well.
   */
  private readonly saves = createSaves<Night>('verbix-quest', {
    store: 'web',
    slots: 0,
    check: (data): data is Night => Object.hasOwn(rooms, String((data as Night | null)?.room)),
  });
  /**
   * The saved night is read at the first opening. Later openings go on with what this object still
   * holds.
   */
  private hasOpened = false;
  /** What comes after the line that is being said. */
  private next: (() => void) | undefined;
  private saidAt = 0;
  /** Everything that must not happen in a closed window. */
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  // ── Opening and closing ──

  open(): WindowRecord {
    // Asked before the window is made. If it was open already, the rest is skipped, or the
    // listeners and the loop would be set up a second time.
    const isOpen = this.win !== undefined;
    const opened = winManager.createWindow({
      id: 'app_verbix_quest',
      title: 'Tallowquest 98 Demo - The Curse of Orvane',
      icon: 'tallow-quest',
      width: 580,
      height: 440,
      resizable: true,
      content: this.buildHTML(),
    });
    if (isOpen) return opened;
    this.win = opened;
    if (!this.hasOpened) this.recall();
    this.hasOpened = true;
    opened.life.onEnd(() => this.leave());
    // Leaving the page need not close the window, so the night is saved here too. The signal takes
    // the listener away when the window ends.
    addEventListener('pagehide', () => this.remember(), { signal: opened.life.signal });
    opened.element.addEventListener('keydown', (event) => {
      if (event.key !== 'F1' || event.repeat) return;
      event.preventDefault();
      winManager.openDialog({ title: 'Tallowquest 98', icon: 'tallow-quest', message: help });
    });
    // Finds the canvas that attachEvents then listens to, so these two cannot change places.
    this.initGameInstance();
    this.attachEvents();
    window.soundSys?.playAdventureMusic?.();
    return opened;
  }

  /** The night goes on where it was, unless it is over. */
  private leave(): void {
    cancelAnimationFrame(this.animId);
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
    clearTimeout(this.subtitleTimer);
    window.soundSys?.stopAdventureMusic?.();
    // From here on find gives nothing, so the calls below that update the sentence return without
    // touching the closed window.
    this.win = undefined;
    this.next = undefined;
    this.answered = '';
    this.inDialogue = false;
    this.hoverTarget = undefined;
    this.cancelPendingAction();
    // Makes him stop where he is. Otherwise he would go on walking to a forgotten target when the
    // window opens again.
    Object.assign(this.gallibrand, { targetX: this.gallibrand.x, targetY: this.gallibrand.y, isWalking: false });
    // Comes before saving: beginAnew clears serverBooted, and so the fresh night is saved in place
    // of the finished one.
    if (this.state.serverBooted) this.beginAnew();
    this.remember();
  }
  private remember(): void {
    const { state, currentRoom: room, gallibrand } = this;
    // Reached when the page goes away after the victory while the window is still open. A finished
    // night must not be found next time.
    if (state.serverBooted) this.saves.remove('auto');
    else this.saves.auto({ state, room, x: gallibrand.x, y: gallibrand.y }); // Without room the night is only forgotten with the machine.
  }
  private recall(): void {
    const night = this.saves.load('auto');
    if (!night) return;
    const { state, room, x, y } = night;
    // The new quest underneath fills in any field that the saved state does not have.
    this.state = { ...newQuest(), ...state };
    this.currentRoom = room;
    Object.assign(this.gallibrand, { x, y, targetX: x, targetY: y });
  }
  private beginAnew(): void {
    this.state = newQuest();
    this.currentRoom = 'lab';
    Object.assign(this.gallibrand, start, { targetX: start.x, targetY: start.y, direction: 'left' });
  }

  /**
   * Use this for whatever should end with the window: leave clears all that is still waiting. A
   * timer takes itself out of the set before it acts, so the set holds only those that have yet to
   * run.
   */
  private later(milliseconds: number, act: () => void): void {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      act();
    }, milliseconds);
    this.timers.add(timer);
  }

  buildHTML(): string {
    const buttons = verbs.map((verb) => `<button type="button" data-verb="${verb}">${verb}</button>`);
    return `<div class="verbix">
      <div class="verbix-hold"><div class="verbix-stage">
        <canvas class="verbix-canvas" width="${width}" height="${height}"></canvas>
        <div class="verbix-room-title"></div><div class="verbix-subtitles" aria-live="polite"></div>
      </div></div>
      <div class="verbix-sentence"></div>
      <div class="verbix-panel"><div class="verbix-verbs">${buttons.join('')}</div><div class="verbix-inventory"></div></div>
    </div>`;
  }

  initGameInstance(): void {
    this.canvas = this.find<HTMLCanvasElement>('.verbix-canvas');
    this.ctx = this.canvas?.getContext('2d', { willReadFrequently: true }) ?? undefined;
    this.resetVerb();
    this.renderInventory();
    this.showRoomTitle();
    this.startGameLoop();
    // Any item or any deed counts as a night already begun.
    const { done, pocket } = this.state;
    const greeting =
      pocket.length || Object.keys(done).length
        ? 'Castle Brennhold, still 1998.\n(I kept your place. There is a spoon in it.)'
        : 'Ah, Castle Brennhold 1998...\nI need to get that server online and escape!';
    this.later(600, () => {
      // He may have been drawn into a conversation within those 600 milliseconds, and the greeting
      // would wipe out its line.
      if (!this.inDialogue) this.sayGallibrand(greeting);
    });
  }

  private find<T extends HTMLElement>(selector: string): T | undefined {
    return this.win?.element.querySelector<T>(selector) ?? undefined;
  }

  // ── What the player says ──

  attachEvents(): void {
    const { canvas } = this;
    this.find('.verbix-verbs')?.addEventListener('click', ({ target }) => {
      const verb = (target as HTMLElement).dataset.verb as Verb | undefined;
      if (verb) this.chooseVerb(verb);
    });
    canvas?.addEventListener('pointermove', (event) => this.point(this.placeOf(event)));
    canvas?.addEventListener('pointerleave', () => this.point(undefined));
    canvas?.addEventListener('click', (event) => this.click(this.placeOf(event)));
  }
  private placeOf({ clientX, clientY }: MouseEvent): Point {
    const { left, top, width: wide, height: high } = this.canvas!.getBoundingClientRect();
    // The canvas may be shown at any size, so the distance from its corner is scaled back to the
    // picture. With a picture 320 wide shown at 640, a click 100 pixels in is x 50.
    return { x: ((clientX - left) / wide) * width, y: ((clientY - top) / high) * height };
  }
  private spotAt({ x, y }: Point): Hotspot | undefined {
    // Takes the first match, so the order of the spots decides. Left and top edges belong to a
    // spot, right and bottom ones do not, and so two that merely touch never both match.
    return rooms[this.currentRoom].spots.find(
      ({ id, rect }) =>
        !isGone(this.state, id) && x >= rect.x && x < rect.x + rect.w && y >= rect.y && y < rect.y + rect.h,
    );
  }
  private point(at: Point | undefined): void {
    const spot = at && this.spotAt(at);
    // The pointer moves far more often than it reaches something new, and without a change there
    // is nothing to redraw.
    if (spot === this.hoverTarget) return;
    this.hoverTarget = spot;
    if (!this.inDialogue) this.answered = '';
    this.canvas?.classList.toggle('is-over', spot !== undefined);
    this.updateSentence();
  }

  /**
   * A new verb calls off the sentence he was walking for, though he still walks to the end of his
   * way. The chosen item goes too, because it belonged to the old verb.
   */
  private chooseVerb(verb: Verb): void {
    this.answered = '';
    this.cancelPendingAction();
    this.currentVerb = verb;
    this.selectedItem = undefined;
    this.updateSentence();
  }

  private click(at: Point): void {
    // Nothing in the picture is hit while more is to be said; the click is spent on the talk.
    if (this.inDialogue) {
      // Whoever has read a line need not wait for it, but a second press of a double click reads nothing.
      if (performance.now() - this.saidAt > readable) this.next?.();
      return;
    }
    const spot = this.spotAt(at);
    if (spot && this.canReach(spot)) this.handleActionOnHotspot(spot, at);
    else if (spot) this.sayGallibrand('There is a chimney in the way. (It is load-bearing.)');
    else this.walkTo(at);
  }
  /** Behind the plant he goes nowhere, and on the roof each side is a world of its own. */
  private canReach({ id, walkPos }: Hotspot): boolean {
    if (this.currentRoom !== 'rooftop' || ['chimney', 'moon'].includes(id)) return true;
    // Both comparisons are made first, and then their results are compared: the two must be on the
    // same side. From x 280 the knight at 194 gives false and false, so he can be reached; the
    // cake at 78 gives true and false, so it cannot.
    return walkPos.x < chimneyAt.west === this.gallibrand.x <= chimneyAt.west;
  }
  private walkTo({ x, y }: Point): void {
    this.cancelPendingAction();
    const { gallibrand } = this;
    if (this.state.behindFicus !== undefined) return;
    let [left, right] = [ground.left, ground.right];
    if (this.currentRoom === 'rooftop') {
      // Keeps him on his own side: from x 24 a click at 250 sends him to 98, the near side of the
      // chimney.
      if (gallibrand.x <= chimneyAt.west) right = chimneyAt.west;
      else left = chimneyAt.east;
    }
    gallibrand.targetX = Math.min(right, Math.max(left, x));
    gallibrand.targetY = Math.min(ground.bottom, Math.max(ground.top, y));
  }

  handleActionOnHotspot(hotspot: Hotspot, _clickPos?: Point): void {
    if (this.inDialogue) return;
    const { gallibrand } = this;
    this.pendingAction = { hotspot, verb: this.currentVerb, item: this.selectedItem };
    // Behind the plant the target stays as it was. He is standing on it, so the sentence is
    // carried out at once and leaveFicus gets to answer it.
    if (this.state.behindFicus === undefined) {
      // Things of the sky are looked at from where he stands, on his side of the chimney.
      const isFar = this.currentRoom === 'rooftop' && ['chimney', 'moon'].includes(hotspot.id);
      const isWest = gallibrand.x <= chimneyAt.west;
      // Seen from the west he stops at 94, from the east at 150, so looking at the sky never leads
      // him through the chimney.
      gallibrand.targetX = isFar ? (isWest ? chimneyAt.west - 4 : chimneyAt.east + 4) : hotspot.walkPos.x;
      gallibrand.targetY = hotspot.walkPos.y;
    }
    // If he is there already, the sentence does not wait for the next frame.
    if (this.distance() <= near) this.executePendingAction();
    else this.updateSentence();
  }

  executePendingAction(): void {
    const pending = this.pendingAction;
    if (!pending) return;
    // Cleared before the command runs, because update comes here on each frame in which he stands,
    // and the deed must happen once.
    this.pendingAction = undefined;
    const sentence = sentenceOf(pending);
    const { rect } = pending.hotspot;
    // He turns to the middle of the thing. The middle of the desk is at 47 and he stands at 50, so
    // he looks left.
    this.gallibrand.direction = rect.x + rect.w / 2 >= this.gallibrand.x ? 'right' : 'left';
    this.executeVERBIXCommand(pending.verb, pending.hotspot, pending.item);
    this.resetVerb();
    // Set after the verb has been put back, so the line keeps showing what he was told and not the
    // next choice.
    this.answered = sentence;
    this.updateSentence();
  }

  executeVERBIXCommand(verb: Verb, { id }: Hotspot, item?: Item): void {
    this.tell(carryOut(this.state, verb, id, item?.id));
  }

  private takeItem(id: ItemId): void {
    if (this.inDialogue) return;
    const { currentVerb: verb, selectedItem } = this;
    this.answered = '';
    this.cancelPendingAction();
    // Use and Give need a second thing, so the first click in the pocket just picks the item. The
    // second click, or any other verb, goes to the quest at once and needs no walking.
    if (!selectedItem && (verb === 'Use' || verb === 'Give')) {
      this.selectedItem = { id, name: items[id][0] };
      this.updateSentence();
      return;
    }
    this.tell(handle(this.state, verb, id, selectedItem?.id));
    this.resetVerb();
  }

  resetVerb(): void {
    this.currentVerb = defaultVerb;
    this.selectedItem = undefined;
    this.updateSentence();
  }
  cancelPendingAction(): void {
    this.pendingAction = undefined;
    this.updateSentence();
  }

  updateSentence(): void {
    const line = this.find('.verbix-sentence');
    if (!line) return;
    const { pendingAction: pending, selectedItem, hoverTarget, currentVerb } = this;
    const hovered = hoverTarget ? ` ${hoverTarget.name}` : '';
    // What he is on his way to do goes before what he has just done, and both go before the
    // sentence that is still being put together.
    if (pending) line.textContent = sentenceOf(pending);
    else if (this.answered) line.textContent = this.answered + (this.inDialogue ? ' (click to go on)' : '');
    else line.textContent = (selectedItem ? `Use ${selectedItem.name} with` : currentVerb) + hovered;
    for (const button of this.win!.element.querySelectorAll<HTMLElement>('[data-verb]'))
      button.classList.toggle('is-on', button.dataset.verb === currentVerb);
    for (const button of this.win!.element.querySelectorAll<HTMLElement>('[data-item]'))
      button.classList.toggle('is-on', button.dataset.item === selectedItem?.id);
  }

  renderInventory(): void {
    const pocket = this.find('.verbix-inventory');
    if (!pocket) return;
    // Built anew after each reply, since the quest puts things into the pocket and takes them out
    // without telling the window.
    const buttons = this.state.pocket.map((id) => {
      const button = make('button', '', drawItem(id));
      Object.assign(button, { type: 'button', title: items[id][0] });
      button.setAttribute('aria-label', items[id][0]);
      button.dataset.item = id;
      button.addEventListener('click', () => this.takeItem(id));
      return button;
    });
    pocket.replaceChildren(...buttons);
  }

  // ── What is said ──

  /** One line after the other; nobody is sent anywhere meanwhile. */
  private tell({ lines, to, hasWon }: Reply): void {
    // The state has changed already, so the pocket shows the new things while the first line is
    // still being said.
    this.renderInventory();
    const [first, ...rest] = lines;
    if (!first) {
      this.inDialogue = false;
      if (hasWon) this.triggerVictory();
      if (to) this.changeRoom(...to);
      return;
    }
    const [who, text] = first;
    // A change of room counts as more to come, so the last line before it stands its full time and
    // blocks clicks until he has gone.
    const hasMore = rest.length > 0 || to !== undefined;
    this.inDialogue = hasMore;
    if (who === 'gallibrand') this.sayGallibrand(text);
    else this.showSubtitle(text, who, speakers[who].x, speakers[who].y);
    // Leaves hasWon behind, which is why a winning reply must have no lines.
    const onwards: Reply = { lines: rest, ...(to && { to }) };
    this.saidAt = performance.now();
    // Both a click and the timer may call for the next line. Whichever is first uses this up;
    // without it, a timer left over from a skipped line would tell the rest a second time.
    let isDue = hasMore;
    this.next = () => {
      if (isDue) this.tell(onwards);
      isDue = false;
    };
    if (hasMore) this.later(lasts(text), this.next);
  }

  sayGallibrand(text: string): void {
    this.showSubtitle(text, 'gallibrand', this.gallibrand.x, this.gallibrand.y - 62);
  }

  showSubtitle(text: string, speaker: string, x: number, y: number): void {
    const overlay = this.find('.verbix-subtitles');
    if (!overlay) return;
    const bubble = make('div', `verbix-speech-bubble verbix-speech-${speaker}`, text);
    bubble.style.left = `${(x / width) * 100}%`;
    bubble.style.top = `${(y / height) * 100}%`;
    // The share of the width, turned negative and kept between 4 and 96 for the stylesheet. With
    // 320 units, x 160 gives -50% and x 8 gives -4%.
    bubble.style.setProperty('--aside', `${-Math.round(Math.min(96, Math.max(4, (x / width) * 100)))}%`);
    overlay.replaceChildren(bubble);
    window.soundSys?.playTalkBlip?.(speaker === 'gallibrand' ? 340 : 220);
    // Without this the timer of the line before would take the new bubble away too early.
    clearTimeout(this.subtitleTimer);
    this.subtitleTimer = setTimeout(() => {
      overlay.replaceChildren();
      this.answered = '';
      this.updateSentence();
    }, lasts(text));
    this.updateSentence();
  }

  showRoomTitle(): void {
    const banner = this.find('.verbix-room-title');
    if (!banner) return;
    banner.textContent = rooms[this.currentRoom]?.title ?? 'Castle Brennhold';
    banner.classList.add('visible');
    this.later(2400, () => banner.classList.remove('visible'));
  }

  changeRoom(newRoom: RoomId, spawnX: number, spawnY: number): void {
    // He is set down on his target, so a sentence left over from the old room would be carried out
    // at the next update.
    this.pendingAction = undefined;
    this.currentRoom = newRoom;
    Object.assign(this.gallibrand, {
      x: spawnX,
      y: spawnY,
      targetX: spawnX,
      targetY: spawnY,
      isWalking: false,
      walkFrame: 0,
    });
    // This thing belongs to the room he has left, and its name would stay in the sentence until
    // the pointer moves.
    this.hoverTarget = undefined;
    this.answered = '';
    this.find('.verbix-subtitles')?.replaceChildren(); // It was said somewhere else.
    this.updateSentence();
    this.showRoomTitle();
    window.soundSys?.playDoor?.();
  }

  triggerVictory(): void {
    // leave and remember look at this flag to tell a finished night from one that goes on.
    this.state.serverBooted = true;
    window.soundSys?.playDing?.();
    window.soundSys?.playStartup?.();
    this.sayGallibrand('DIAL-UP CONNECTION ESTABLISHED!\nOrvane Server is ONLINE!\nI am the Master of Cyberspace!');
    this.later(3500, () => {
      winManager.openDialog({
        title: 'You Won! - Quest Completed',
        icon: 'tallow-quest',
        message:
          '<p><b>CONGRATULATIONS!</b></p><p>Gallibrand Bytewick saved the 1998 network from the Y2K disaster and escaped Castle Brennhold!</p><p><i>Thank you for playing this Pointhaven VERBIX tribute!</i></p>',
      });
    });
  }

  // ── Frames ──

  startGameLoop(): void {
    // Stops a loop that may still be running, so that two never move him in the same frame.
    cancelAnimationFrame(this.animId);
    let previous = performance.now();
    const frame = (now: number) => {
      if (this.win && !this.win.isMinimized) {
        // The step is held between 0 and a tenth of a second. The time of a frame may lie slightly
        // before the start, and after the window was minimized the gap may be long; without the
        // limit he would leap across the room.
        const dt = Math.max(0, Math.min((now - previous) / 1000, 0.1));
        previous = now;
        this.update(dt);
        this.render();
      }
      this.animId = requestAnimationFrame(frame);
    };
    this.animId = requestAnimationFrame(frame);
  }

  private distance(): number {
    const { x, y, targetX, targetY } = this.gallibrand;
    return Math.hypot(targetX - x, targetY - y);
  }

  update(dt: number): void {
    this.time += dt;
    const { gallibrand } = this;
    const far = this.distance();
    const step = gallibrand.speed * dt;
    // Takes a full step as long as that does not reach the target. With 0.1 seconds the step is
    // 7.8 units, split over x and y in the proportion of the way that is left.
    if (far > near && step < far) {
      const [dx, dy] = [gallibrand.targetX - gallibrand.x, gallibrand.targetY - gallibrand.y];
      gallibrand.x += (dx / far) * step;
      gallibrand.y += (dy / far) * step;
      gallibrand.direction = dx > 0 ? 'right' : 'left';
      gallibrand.isWalking = true;
      gallibrand.animTimer += dt;
      // A new picture of the walk comes when more than 0.12 seconds have gathered, and the four
      // follow each other in a ring.
      if (gallibrand.animTimer <= 0.12) return;
      gallibrand.animTimer = 0;
      gallibrand.walkFrame = (gallibrand.walkFrame + 1) % 4;
      return;
    }
    // The step would reach or pass the target, so he is put exactly on it. Within two units of it
    // he stays where he is.
    if (far > near) Object.assign(gallibrand, { x: gallibrand.targetX, y: gallibrand.targetY });
    Object.assign(gallibrand, { isWalking: false, walkFrame: 0 });
    this.executePendingAction();
  }

  render(): void {
    const { ctx, state, time } = this;
    if (!ctx) return;
    ctx.clearRect(0, 0, width, height);
    const draw = { lab: drawLabBackground, basement: drawBasementBackground, rooftop: drawRooftopBackground }[
      this.currentRoom
    ];
    draw?.(ctx, state, time);
    if (state.behindFicus === undefined) drawGallibrand(ctx, this.gallibrand, state, time);
    else this.drawBehindFicus(ctx);
  }
  /** Only the tip of a hat. */
  private drawBehindFicus(ctx: CanvasRenderingContext2D): void {
    ctx.save();
    ctx.beginPath();
    ctx.rect(262, 36, 60, 22);
    ctx.clip();
    // Draws a copy at the plant. His real position does not change, so he stands in front of it
    // again as soon as he is free. The clipping above hides all of him that falls outside the
    // small rectangle.
    drawGallibrand(ctx, { ...this.gallibrand, x: 290, y: 114, isWalking: false }, this.state, this.time);
    ctx.restore();
  }

  /** For whoever asks what he carries. */
  has(id: ItemId): boolean {
    return hasItem(this.state, id);
  }
}
/**
 * With an item it reads Use even when Give was chosen, which fits the quest: it does not look at
 * the verb there.
 */
const sentenceOf = ({ verb, item, hotspot }: Sentence): string =>
  item ? `Use ${item.name} with ${hotspot.name}` : `${verb} ${hotspot.name}`;

/** How long a line stands in the air. */
const lasts = (text: string): number => Math.max(2200, 65 * [...text].length);

/**
 * The one game the rest of the program shares. Making it shows nothing and loads no night; both
 * wait for open.
 */
export const appVerbixQuest = new AppVerbixQuest();
