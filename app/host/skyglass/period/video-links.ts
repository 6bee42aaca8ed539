const mainHosts = ['youtube.com', 'youtube-nocookie.com'];

/** The id of a film of the public video service, when the address leads to one. */
export function videoLinkId(url: string): string | undefined {
  if (!URL.canParse(url)) return undefined;
  const { hostname, pathname, searchParams } = new URL(url);
  const host = hostname.replace(/^(www|m|music)\./, '');
  if (host === 'youtu.be') return pathname.split('/')[1] || undefined;
  if (!mainHosts.includes(host)) return undefined;
  if (pathname === '/watch') return searchParams.get('v') || undefined;
  return /^\/(?:shorts|embed|live|v)\/([\w-]{6,})/.exec(pathname)?.[1];
}

export const videoPage = (id: string): string => `https://www.youtube.com/watch?v=${encodeURIComponent(id)}`;
export const videoPicture = (id: string): string => `https://i.ytimg.com/vi/${encodeURIComponent(id)}/hqdefault.jpg`;
