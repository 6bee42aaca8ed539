/** A value that JSON can carry. What it could not carry stands in it as a record with the field `TAG`. */
export type Packed = string | number | boolean | null | undefined | Packed[] | { [field: string]: Packed };

const TAG = '$orvane';

const arrayKinds = [
  Int8Array,
  Uint8Array,
  Uint8ClampedArray,
  Int16Array,
  Uint16Array,
  Int32Array,
  Uint32Array,
  Float32Array,
  Float64Array,
  BigInt64Array,
  BigUint64Array,
];

const pieceLength = 0x6000; // A multiple of three, so that the pieces join without padding.

function textOfBytes(bytes: Uint8Array): string {
  let text = '';
  for (let start = 0; start < bytes.length; start += pieceLength) {
    text += btoa(String.fromCharCode(...bytes.subarray(start, start + pieceLength)));
  }
  return text;
}

const bytesOfText = (text: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));

const tagged = (kind: string, v: Packed, more: Record<string, Packed> = {}): Packed => ({ [TAG]: kind, v, ...more });

/** Also values that hold blobs, whose bytes take time to read. */
export async function pack(value: unknown): Promise<Packed> {
  const reading: Promise<void>[] = [];
  const packed = walk(value, reading);
  await Promise.all(reading);
  return packed;
}

function walk(value: unknown, reading: Promise<void>[]): Packed {
  if (typeof value === 'bigint') return tagged('bigint', String(value));
  if (typeof value === 'number' && !Number.isFinite(value)) return tagged('number', String(value));
  if (typeof value !== 'object' || value === null) return value as Packed;
  const inner = (items: Iterable<unknown>) => Array.from(items, (item) => walk(item, reading));
  if (Array.isArray(value)) return inner(value);
  if (value instanceof Date) return tagged('date', value.getTime());
  if (value instanceof ArrayBuffer) return tagged('ArrayBuffer', textOfBytes(new Uint8Array(value)));
  if (ArrayBuffer.isView(value)) {
    const bytes = new Uint8Array(value.buffer, value.byteOffset, value.byteLength);
    const kind = arrayKinds.find((Kind) => value instanceof Kind)?.name ?? 'DataView';
    return tagged(kind, textOfBytes(bytes));
  }
  if (value instanceof Blob) return packBlob(value, reading);
  if (value instanceof Map) return tagged('map', inner(value));
  if (value instanceof Set) return tagged('set', inner(value));
  return Object.fromEntries(Object.entries(value).map(([field, part]) => [field, walk(part, reading)]));
}

function packBlob(blob: Blob, reading: Promise<void>[]): Packed {
  const packed: Record<string, Packed> = { [TAG]: 'blob', v: '', type: blob.type };
  const read = async () => {
    packed.v = textOfBytes(new Uint8Array(await blob.arrayBuffer()));
  };
  reading.push(read());
  return packed;
}

type Unpack = (v: never, packed: { type?: string }) => unknown;

const kinds: Record<string, Unpack> = {
  date: (v: number | null) => new Date(v ?? Number.NaN),
  number: (v: string) => Number(v),
  bigint: (v: string) => BigInt(v),
  ArrayBuffer: (v: string) => bytesOfText(v).buffer,
  DataView: (v: string) => new DataView(bytesOfText(v).buffer),
  blob: (v: string, { type = '' }) => new Blob([bytesOfText(v)], { type }),
  map: (v: Packed[]) => new Map(v.map(unpack) as [unknown, unknown][]),
  set: (v: Packed[]) => new Set(v.map(unpack)),
  ...Object.fromEntries(arrayKinds.map((Kind) => [Kind.name, (v: string) => new Kind(bytesOfText(v).buffer)])),
};

export function unpack(packed: Packed): unknown {
  if (typeof packed !== 'object' || packed === null) return packed;
  if (Array.isArray(packed)) return packed.map(unpack);
  const kind = packed[TAG];
  if (typeof kind === 'string' && Object.hasOwn(kinds, kind)) return kinds[kind]?.(packed.v as never, packed as object);
  return Object.fromEntries(Object.entries(packed).map(([field, part]) => [field, unpack(part)]));
}
