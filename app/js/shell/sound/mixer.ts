/**
 * Patches the audio and media prototypes of the window it is given, so it has to exist before
 * programs connect their graphs. Connections to the destination of a live context end in one gain
 * node for that context, while a media element has its real volume multiplied and the program's
 * own value remembered beside it. Both take their factor from levelOf, and setLevel passes a
 * change on to the contexts and playing elements known at that moment.
 */
type Page = Window & typeof globalThis;
/**
 * The target is left open because a node may also connect to an audio parameter.
 */
type Connect = (this: AudioNode, target: unknown, ...rest: number[]) => void;

/**
 * The page's master level. Programs build audio graphs and play media elements of their own and know nothing of it, so
 * the mixer sits where all sound leaves the page: before each context's output, and in the volume of each element.
 */
export class SystemMixer {
  level = 1;
  /** Where the machine's own sounds are played; everything else belongs to programs. */
  systemContext: BaseAudioContext | undefined;
  /** Levels of their own below the master's. */
  private readonly channels = { system: 1, programs: 1 };
  private readonly page: Page;
  private readonly outputs = new Map<BaseAudioContext, GainNode>();
  /**
   * What programs set and read back; the element's real volume has the level multiplied in.
   */
  private readonly ownVolumes = new WeakMap<HTMLMediaElement, number>();
  /**
   * A plain Set because setLevel walks through it; pausing takes an element out again.
   */
  private readonly playing = new Set<HTMLMediaElement>();
  /** Elements that a graph listens to: their sound passes the mixer there. */
  private readonly inGraphs = new WeakSet<HTMLMediaElement>();
  private setVolume: (element: HTMLMediaElement, volume: number) => void = () => {};

  constructor(page: Window) {
    this.page = page as Page;
    if (this.page.AudioContext) this.followGraphs();
    if (this.page.HTMLMediaElement) this.followElements();
  }

  setLevel(gain: number): void {
    this.level = gain;
    for (const [context, output] of this.outputs) {
      // Glides with a time constant of 0.01 seconds, since a sudden jump in gain can be heard as a
      // click.
      output.gain.setTargetAtTime(this.levelOf(context), context.currentTime, 0.01);
    }
    for (const element of this.playing) this.applyTo(element);
  }

  setChannel(channel: 'system' | 'programs', gain: number): void {
    this.channels[channel] = gain;
    this.setLevel(this.level);
  }

  private levelOf(context?: BaseAudioContext): number {
    // Media elements pass no context and count as programs, even while systemContext is still
    // undefined.
    const isSystem = context !== undefined && context === this.systemContext;
    return this.level * this.channels[isSystem ? 'system' : 'programs'];
  }

  private followGraphs(): void {
    const mixer = this;
    const { AudioContext, AudioDestinationNode, AudioNode } = this.page;
    // The native method is kept because outputOf must reach the real destination with it; the
    // patched one would lead the gain back into itself.
    const connect = AudioNode.prototype.connect as Connect;
    const disconnect = AudioNode.prototype.disconnect as (...words: unknown[]) => void;
    // Audio parameters, other nodes and offline contexts pass unchanged, so a rendering to a
    // buffer does not take on the master level.
    const redirected = (node: AudioNode, target: unknown) =>
      target instanceof AudioDestinationNode && node.context instanceof AudioContext
        ? mixer.outputOf(node.context, connect)
        : target;

    AudioNode.prototype.connect = function (this: AudioNode, target: AudioNode, ...rest: number[]) {
      connect.call(this, redirected(this, target), ...rest);
      // Callers get the target they named, not the gain, so chained calls work as usual.
      return target;
    } as typeof AudioNode.prototype.connect;
    AudioNode.prototype.disconnect = function (this: AudioNode, ...words: unknown[]) {
      // A call without arguments must stay one, as it cuts every connection of the node.
      const [target, ...rest] = words;
      (disconnect as (...words: unknown[]) => void).apply(
        this,
        words.length ? [redirected(this, target), ...rest] : [],
      );
    } as typeof disconnect;

    const { createMediaElementSource } = AudioContext.prototype;
    AudioContext.prototype.createMediaElementSource = function (element) {
      // Marked before applyTo, which then gives the element its own volume back; otherwise a level
      // of 0.5 would count twice and leave 0.25.
      mixer.inGraphs.add(element);
      mixer.applyTo(element);
      return createMediaElementSource.call(this, element);
    };
  }

  private outputOf(context: AudioContext, connect: Connect): GainNode {
    const known = this.outputs.get(context);
    if (known) return known;
    const output = context.createGain();
    // Set at once, so that the first sound does not start at full gain. The system's context must
    // be registered before its first connection to get the right channel here.
    output.gain.value = this.levelOf(context);
    connect.call(output, context.destination);
    this.outputs.set(context, output);
    context.addEventListener('statechange', () => {
      if (context.state === 'closed') this.outputs.delete(context);
    });
    return output;
  }

  private followElements(): void {
    const mixer = this;
    const { prototype } = this.page.HTMLMediaElement;
    const { play } = prototype;
    const volume = Object.getOwnPropertyDescriptor(prototype, 'volume')!;
    this.setVolume = (element, value) => volume.set!.call(element, value);

    Object.defineProperty(prototype, 'volume', {
      ...volume,
      get(this: HTMLMediaElement) {
        return mixer.ownVolumes.get(this) ?? volume.get!.call(this);
      },
      set(this: HTMLMediaElement, value: number) {
        volume.set!.call(this, value); // Refuses what is no volume.
        mixer.ownVolumes.set(this, value);
        if (mixer.playing.has(this)) mixer.applyTo(this);
      },
    });
    prototype.play = function () {
      // Comes before the native call, so that playback begins at the reduced volume.
      mixer.follow(this);
      return play.call(this);
    };
    // Elements in the page may also start by themselves.
    this.page.document.addEventListener('play', ({ target }) => this.follow(target as HTMLMediaElement), true);
  }

  private follow(element: HTMLMediaElement): void {
    if (this.playing.has(element)) return;
    // Has to be read before applyTo lowers the real volume.
    if (!this.ownVolumes.has(element)) this.ownVolumes.set(element, element.volume);
    this.playing.add(element);
    element.addEventListener('pause', () => this.playing.delete(element), { once: true });
    this.applyTo(element);
  }

  private applyTo(element: HTMLMediaElement): void {
    const own = this.ownVolumes.get(element) ?? 1;
    // Uses the native setter; the patched one would store the reduced value as the program's own.
    this.setVolume(element, this.inGraphs.has(element) ? own : own * this.levelOf());
  }
}
