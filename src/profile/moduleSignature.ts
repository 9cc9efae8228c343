export { EsignatureModal } from './EsignatureModal';
export { isEsignRequired } from './signatureRequests';
