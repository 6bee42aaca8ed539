/**
 * Put into a page: from now on canvases get a drawing context that draws nothing and costs nothing, and `window.drawn()`
 * tells how many draws there were since it was asked last, and a number for all that was asked of the context.
 */
export function drawSilently(): void {
  let print = 0;
  let draws = 0;
  let made = 0;
  const note = (value: unknown): void => {
    if (typeof value === 'number') print = (Math.imul(print, 16_777_619) ^ Math.round(value * 1024)) | 0;
    else if (typeof value === 'string') note(value.length);
    else if (typeof value === 'boolean') note(Number(value));
    else if (Array.isArray(value)) for (const part of value) note(part);
    else if (ArrayBuffer.isView(value)) {
      const numbers = value as Float32Array;
      const step = Math.max(1, numbers.length >> 8);
      for (let at = 0; at < numbers.length; at += step) note(numbers[at]);
    } else if (typeof value === 'object' && value && 'made' in value) note(value.made);
  };
  const constants = WebGL2RenderingContext as unknown as Record<string, unknown>;
  const answers: Record<string, (...words: unknown[]) => unknown> = {
    getShaderParameter: () => true,
    getProgramParameter: (_, name) => (name === constants.ACTIVE_UNIFORMS ? 0 : true),
    checkFramebufferStatus: () => constants.FRAMEBUFFER_COMPLETE,
    getParameter: () => 16,
    getAttribLocation: () => 0,
    getUniformLocation: () => ({ made: made++ }),
    getExtension: () => new Proxy({}, { get: () => () => {} }),
    getError: () => 0,
    isContextLost: () => false,
  };
  const known = new Map<string, unknown>();
  const operation = (name: string) => {
    const answer = answers[name] ?? (name.startsWith('create') ? () => ({ made: made++ }) : () => undefined);
    return (...words: unknown[]) => {
      if (name.startsWith('draw')) draws++;
      note(name);
      note(words);
      return answer(...words);
    };
  };
  const context = new Proxy({} as Record<string, unknown>, {
    get: (_, name: string) => {
      if (!known.has(name)) known.set(name, typeof constants[name] === 'number' ? constants[name] : operation(name));
      return known.get(name);
    },
    set: () => true,
  });
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, kind: string, options?: unknown) {
    return kind === 'webgl2'
      ? context
      : getContext.call(this, kind as '2d', options as CanvasRenderingContext2DSettings);
  } as typeof getContext;
  Object.assign(window, {
    drawn: () => {
      const since = { draws, print };
      draws = print = 0;
      return since;
    },
  });
}
