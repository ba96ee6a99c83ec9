export const FOLDER_MIME_TYPE = 'application/x.hv.dir';
export const FOLDER_MIME_TYPE_1 = 'application/x.hv.devicedir';
export const ALBUM_MIME_TYPE = 'application/x.hv.filegroup';
export const ALBUM_MIME_TYPE_1 = 'application/x.hv.devicefilegroup';

/** Between the parts of a batch request. */
export const MULTIPART_BOUNDARY = '4b658d68a57b4dae5bbfedd0862644618f6f3d7b';
