import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Module } from '../../models/module/Module';
import { AppAlert } from '../../ui/dialogs/AppAlert';

/** For certificates of one partner: says that the coupon to pay with comes by e-mail. */
export function showCouponAlert(module: Module) {
  const { email } = AppHelper.getAppUser();
  const isCertificateTrack = module.getMetaInformation().isCertificateTrack === true;
  if (module.moocPartnerId !== LearningPartnerTables.Partners.EDX || !isCertificateTrack || !email) return;
  AppAlert.show({
    title: CurrentLanguage.Language.common.infoText,
    message: fillTerms(CurrentLanguage.Language.module.couponSent, { email }),
  });
}
