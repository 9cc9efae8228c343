import { type BuzzPostType, BuzzTypes, BuzzTypesTabNames } from '../../models/buzz/postTypes';

export type BuzzTabName = (typeof BuzzTypesTabNames)[keyof typeof BuzzTypesTabNames];

export const buzzTabs = [
  { name: BuzzTypesTabNames.NORMAL, buzzType: BuzzTypes.NORMAL, nameKey: 'normalBuzz' },
  { name: BuzzTypesTabNames.IDEA, buzzType: BuzzTypes.IDEA, nameKey: 'ideaBuzz' },
  { name: BuzzTypesTabNames.BLOG, buzzType: BuzzTypes.BLOG, nameKey: 'blogBuzz' },
] as const;

type BuzzNameKey = (typeof buzzTabs)[number]['nameKey'];

/** What the organisation calls each kind of post, and its settings. */
export type BuzzTabNames = { [Key in BuzzNameKey | `${BuzzNameKey}Meta`]?: string };

export const allowedTabsOf = (types: BuzzPostType[]): BuzzTabName[] =>
  types.flatMap(({ buzzPostTypeId }) => {
    const tab = buzzTabs.find(({ buzzType }) => buzzType === buzzPostTypeId);
    return tab ? [tab.name] : [];
  });

export function namesOf(types: BuzzPostType[]): BuzzTabNames {
  const entries = buzzTabs.flatMap(({ buzzType, nameKey }) => {
    const type = types.find(({ buzzPostTypeId }) => buzzPostTypeId === buzzType);
    return [
      [nameKey, type?.typeName ?? ''],
      [`${nameKey}Meta`, type?.typeMeta ?? ''],
    ];
  });
  return Object.fromEntries(entries);
}
