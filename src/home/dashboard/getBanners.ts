import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { BannerAction } from '../widgets/banner/openBanner';

/** The height of every banner's picture. */
export const MaxHeightOfBanner = 270;

export interface Banner {
  bannerId?: number;
  bannerOrder?: number;
  title?: string;
  /** The banner's text: the one for the user's language, otherwise `mobileText`, otherwise `text`. */
  localeSettings?: Record<string, { mobileText?: string }>;
  mobileText?: string;
  text?: string;
  mobileImageUrl?: string;
  imageUrl?: string;
  /** What a press does. */
  actionConfig?: BannerAction;
}

/** Whether the user has an accepted value in each profile field that the banner's audience is limited by. */
function isBannerAssociatedWithThisUser(associations: { fieldId: number; listItemId: number }[]): boolean {
  const fields: { fieldId: number; fieldValue: string }[] =
    AppHelper.getAppUser()?.organizationalMetaDataFields ?? [];
  return fields.every(({ fieldId, fieldValue }) => {
    const accepted = associations.filter((association) => association.fieldId === fieldId);
    const value = Number.parseInt(fieldValue, 10);
    return accepted.length === 0 || accepted.some(({ listItemId }) => listItemId === value);
  });
}

/** The organisation's banners that are meant for this user, in their order. */
export function getBanners(): Banner[] {
  const user = AppHelper.getAppUser();
  const isForMe = ({ bannerId }: Banner) => {
    if (!bannerId) return true;
    const associations = user?.getTargetAudienceOfABanner?.(bannerId)?.udfAssociations ?? [];
    return associations.length === 0 || isBannerAssociatedWithThisUser(associations);
  };
  const orderOf = ({ bannerOrder }: Banner) => bannerOrder ?? Number.MAX_VALUE;
  return readRecords<Banner>(ApplicationSettingsHelper.landingPageBanners)
    .filter(isForMe)
    .sort((first, second) => orderOf(first) - orderOf(second));
}
