import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { HeaderTextButton } from '../../shell/navigation/headers/HeaderTextButton';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';

export const newCertificateHeader = stackHeader({
  text: ({ module }) => module.createCertificate,
  right: ({ route }) => (
    <HeaderTextButton
      title={CurrentLanguage.Language.common.saveText}
      isBusy={Boolean(route.params?.showSpinner)}
      onPress={route.params?.saveCertificate}
      testID="header-save-certificate"
    />
  ),
});
