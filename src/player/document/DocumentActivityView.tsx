import { ActivityLoader } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useFreeOrientation } from '../useFreeOrientation';
import { DocumentReader } from './DocumentReader';
import { getDocumentActivityDetails } from './requests';

export function DocumentActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getDocumentActivityDetails}>
      {(open) => <DocumentReader {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
