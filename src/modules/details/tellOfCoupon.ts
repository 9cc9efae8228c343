import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import type { Module } from '../../models/module/Module';
import { AppAlert } from '../../ui/dialogs/AppAlert';

/** A certificate of this partner is paid with a coupon, which comes by e-mail. */
export function tellOfCoupon(module: Module) {
  const { email } = AppHelper.getAppUser();
  const isCertificateTrack = module.getMetaInformation().isCertificateTrack === true;
  if (module.moocPartnerId !== LearningPartnerTables.Partners.EDX || !isCertificateTrack || !email) return;
  AppAlert.show({
    title: CurrentLanguage.Language.common.infoText,
    message: inOwnTerms(CurrentLanguage.Language.module.couponSent, { email }),
  });
}
