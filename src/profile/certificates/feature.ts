import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { newCertificateHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    MODULE_CERTIFICATE_VIEW: { moduleData: { moduleId: number } };
  }
}

export const certificates: Feature = {
  fullScreenWidgets: { [MaxedSingleWidgetViewKeys.MY_CERTIFICATES]: { props: { horizontal: false } } },
  screens: {
    CREATE_CERTIFICATE_VIEW: { header: newCertificateHeader },
    MODULE_CERTIFICATE_VIEW: {
      load: async () => (await import('./ModuleCertificateView')).ModuleCertificateView,
      header: { headerShown: false },
    },
    MY_CERTIFICATE_VIEW: { header: stackHeader({ titleParam: 'title' }) },
  },
};
