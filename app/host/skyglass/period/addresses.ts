export const route = '/skyglass/page';

/** The address under which the gateway shows a page or a picture. */
export const gatewayUrl = (url: string): string => `${route}?url=${encodeURIComponent(url)}`;

export const defaultGatewayImage = (url: string): string => (url.startsWith('data:') ? url : gatewayUrl(url));

/** The search engine leads over a page of its own, which only sends on: the way there is twice as long. */
function realTarget(url: string): string {
  if (!/^https?:\/\/duckduckgo\.com\/l\/\?/i.test(url)) return url;
  const target = new URL(url).searchParams.get('uddg') ?? '';
  return /^https?:/i.test(target) ? target : url;
}

/** Pages go through the gateway; places on the same page, letters and the like stay as they are. */
export const linkHref = (target: string): string =>
  /^https?:/i.test(target) ? gatewayUrl(realTarget(target)) : target;
