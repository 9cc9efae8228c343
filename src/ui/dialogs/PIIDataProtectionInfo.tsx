import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { InfoAlert } from './InfoAlert';

interface PIIDataProtectionInfoProps {
  containerStyle?: StyleProp<ViewStyle>;
}

/** Asks people to keep personal data out of what they write, where the organisation wants that. */
export function PIIDataProtectionInfo({ containerStyle }: PIIDataProtectionInfoProps) {
  if (!ApplicationSettingsHelper.isPrivacyControlEnabled) return null;
  const { infoShort, fullInformation, title } = CurrentLanguage.Language.PIIDataProtection;
  return (
    <InfoAlert
      containerStyle={containerStyle}
      infoShort={infoShort}
      infoLong={fullInformation}
      infoTitle={title}
    />
  );
}

/** The height that screens reserve for the notice. */
PIIDataProtectionInfo.PIIDataProtectionInfoHeight = 30;
