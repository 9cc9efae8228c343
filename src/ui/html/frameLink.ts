import type { HtmlFrameData, HtmlSpan } from './blocks';
import { linkLook } from './htmlLooks';

const YOUTUBE_FILM = /^(https?:\/\/(?:www\.)?youtube)(?:-nocookie)?\.com\/embed\/([\w-]+)(?:\?(.*))?$/i;

/** YouTube's pages for frames show nothing outside a frame. */
const pageOf = (address: string) =>
  address.replace(YOUTUBE_FILM, (_, site, film, query = '') => {
    if (film === 'videoseries') return `${site}.com/playlist?${query}`;
    const [start] = /(?<=\bstart=)\d+/.exec(query) ?? [];
    return `${site}.com/watch?v=${film}${start ? `&t=${start}` : ''}`;
  });

/** A link to the video or page in a frame, for texts where frames are not drawn. */
export function frameLink({ src, title }: HtmlFrameData): HtmlSpan {
  const href = pageOf(src);
  return { text: title.trim() || href, style: linkLook(), href };
}
