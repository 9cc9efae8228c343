import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { newCertificateHeader } from './headers';

export const certificates: Feature = {
  fullScreenWidgets: { [MaxedSingleWidgetViewKeys.MY_CERTIFICATES]: { props: { horizontal: false } } },
  screens: {
    CREATE_CERTIFICATE_VIEW: { header: newCertificateHeader },
    MODULE_CERTIFICATE_VIEW: { header: { headerShown: false } },
    MY_CERTIFICATE_VIEW: { header: stackHeader({ titleParam: 'title' }) },
  },
};
