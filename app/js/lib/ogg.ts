/** Opus packets in their order, with how many samples (of 48,000 a second) each one holds. */
export interface Packet {
  bytes: Uint8Array;
  samples: number;
}

/**
 * Works from the top bit down: a set high bit shifts out and folds the polynomial in. Index 1
 * needs seven plain shifts to reach it, so its entry is 0x04c11db7 itself.
 */
const crcTable = Uint32Array.from({ length: 256 }, (_, index) => {
  let value = index << 24;
  for (let bit = 0; bit < 8; bit++) value = value & 0x80000000 ? (value << 1) ^ 0x04c11db7 : value << 1;
  return value;
});

function checksum(bytes: Uint8Array): number {
  let sum = 0;
  for (const byte of bytes) sum = (sum << 8) ^ crcTable[((sum >>> 24) ^ byte) & 255]!;
  return sum >>> 0;
}

const ascii = (text: string) => new TextEncoder().encode(text);
const joined = (parts: readonly Uint8Array[]): Uint8Array<ArrayBuffer> => {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
};

/** One page: whole packets, at most 255 pieces of 255 bytes. `position` counts the samples heard up to its end. */
function page(packets: readonly Uint8Array[], position: number, sequence: number, flags: number): Uint8Array {
  // A piece below 255 ends its packet, so a length that divides evenly still needs a closing 0:
  // 600 bytes give 255, 255, 90, and 510 give 255, 255, 0.
  const lacing = packets.flatMap(({ length }) => [...Array<number>(Math.floor(length / 255)).fill(255), length % 255]);
  const head = new Uint8Array(27 + lacing.length);
  const view = new DataView(head.buffer);
  head.set(ascii('OggS'));
  head[5] = flags;
  view.setBigUint64(6, BigInt(position), true);
  view.setUint32(14, 1998, true); // The number of the stream.
  view.setUint32(18, sequence, true);
  head[26] = lacing.length;
  head.set(lacing, 27);
  const whole = joined([head, ...packets]);
  // The sum covers the page with its own field still zero, so it has to be written last, after
  // every other byte is in place.
  new DataView(whole.buffer).setUint32(22, checksum(whole), true);
  return whole;
}

const first = 2;
const last = 4;
/** Samples at the start that only warm the decoder up. */
const preSkip = 312;

function headerOf(channels: number): Uint8Array {
  const header = new Uint8Array(19);
  const view = new DataView(header.buffer);
  header.set(ascii('OpusHead'));
  header[8] = 1;
  header[9] = channels;
  view.setUint16(10, preSkip, true);
  view.setUint32(12, 48000, true);
  return header;
}

function tagsOf(vendor: string): Uint8Array {
  const name = ascii(vendor);
  // The length counts encoded bytes, not characters. The last four bytes stay zero: a list of no
  // comments.
  const tags = new Uint8Array(8 + 4 + name.length + 4);
  tags.set(ascii('OpusTags'));
  new DataView(tags.buffer).setUint32(8, name.length, true);
  tags.set(name, 12);
  return tags;
}

/** An Ogg file of Opus sound. */
export function writeOgg(packets: readonly Packet[], channels: number, vendor = 'Orvane'): Uint8Array<ArrayBuffer> {
  // Each header has a page to itself at position 0. They take numbers 0 and 1, so the first page
  // of sound gets 2 from `pages.length`.
  const pages = [page([headerOf(channels)], 0, 0, first), page([tagsOf(vendor)], 0, 1, 0)];
  let position = 0;
  for (let at = 0; at < packets.length; ) {
    const held: Uint8Array[] = [];
    let pieces = 0;
    for (; at < packets.length && held.length < 50; at++) {
      const { bytes, samples } = packets[at]!;
      const more = Math.floor(bytes.length / 255) + 1;
      // The first packet is taken without this test, so every round of the outer loop moves `at`
      // forward and ends.
      if (held.length > 0 && pieces + more > 255) break;
      pieces += more;
      held.push(bytes);
      position += samples;
    }
    pages.push(page(held, position, pages.length, at === packets.length ? last : 0));
  }
  return joined(pages);
}
