import { Puppet } from './puppet.ts';

/** The first message brings the canvas, every other one the name of an operation of the puppet and its arguments. */
let puppet: Puppet | undefined;

self.onmessage = ({ data }: MessageEvent) => {
  if (data instanceof OffscreenCanvas) puppet = new Puppet(data, (clothing) => self.postMessage(clothing));
  else if (puppet) {
    const [name, ...values] = data as [keyof Puppet, ...unknown[]];
    (puppet[name] as (...values: unknown[]) => void)(...values);
  }
};
