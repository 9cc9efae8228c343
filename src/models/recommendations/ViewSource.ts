/** Where a content item or recommended module was opened from. */
export const ViewSource = {
  SEARCH: 'search',
  RELATED: 'related',
  RECOMMENDED: 'recommendation',
  LINK: 'link',
  TRENDING: 'trending',
  IN_PROGRESS: 'inprogress',
  BUZZ: 'buzz',
  MOBILE_CHAT: 'mobilechat',
  JOURNEY: 'journey',
} as const;
