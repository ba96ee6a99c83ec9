// For tests: what version 4.30.2 had stored on the phone of somebody with settings of their own. Of many posts one is left.

/** The plain entries by key. */
export const values = {
  EULAAgreed: '4078-705022-A09',
  FIRST_LAUNCH_DATE: '1798360193388',
  PullToRefreshToast: '{"36cd368210967f5a0f4b2a70":{"fileExplorerToast":false,"mediaToast":false}}',
  PullToRefreshToastUser: '["36cd368210967f5a0f4b2a70"]',
  TermsOfServices: '[]',
  appLanguage: 'de',
  camera_auto_backup: '["36cd368210967f5a0f4b2a70"]',
  camera_auto_backup_folders: '{}',
  camera_auto_backup_to: '[{},{"36cd368210967f5a0f4b2a70":{"deviceId":"ulo-box-0001","rootId":"root"}}]',
  notification_last_user: '36cd368210967f5a0f4b2a70',
  notitification_centr: '[]',
  seenAlbumFtueModal: '[]',
  'transfers:36cd368210967f5a0f4b2a70:backup:choices':
    '{"isOn":true,"folders":[],"usesCellular":false,"destination":{"deviceId":"ulo-box-0001","rootId":"root"}}',
  'transfers:36cd368210967f5a0f4b2a70:backup:ledger:ulo-box-0001:root-36cd368210967f5a0f4b2a70:72':
    '{"my530kmo-1":[1798329606000,730121,"4401bcb54fbbf1254903c2c5ff6591899afd410963ab2be4cef658f67d844733"]}',
  'transfers:36cd368210967f5a0f4b2a70:backup:ledger:ulo-box-0001:root-36cd368210967f5a0f4b2a70:94':
    '{"my530leg-0":[1798329607000,670099,"0fd7de1a0e2fb1d28dd4b50fafc8c449d7c8146c7fb1d841e0ac685d7fcec934"]}',
  'transfers:36cd368210967f5a0f4b2a70:sent:0fd7de1a0e2fb1d28dd4b50fafc8c449d7c8146c7fb1d841e0ac685d7fcec934':
    '{"uri":"http://simulator.test/simulator/library/items/my530leg-0/IMG_20261227_000007.jpg","size":670099,"modified":1798360189207}',
  'transfers:36cd368210967f5a0f4b2a70:sent:4401bcb54fbbf1254903c2c5ff6591899afd410963ab2be4cef658f67d844733':
    '{"uri":"http://simulator.test/simulator/library/items/my530kmo-1/IMG_20261227_000006.jpg","size":730121,"modified":1798360192063}',
  use_cell_data: '[]',
  user_name_ulo: 'Mira',
};

/** The record of the state. */
export const slices = {
  analyticsOptIn: '{"36cd368210967f5a0f4b2a70":"1"}',
  autoBackupProgress:
    '{"isStarted":false,"isCompleted":true,"isAccessDeniedError":false,"isErrorStateWasShown":false,"breadcrumbsAutoBackupCardIsEnabled":true,"breadcrumbsAutoBackupCardLastShown":1798360201168,"breadcrumbsDrawerIsEnabled":false,"isDeviceFull":false}',
  castMediaInfo:
    '{"chromecastMediaLoaded":false,"chromecastPaused":true,"duration":0,"fileIndex":0,"isDirectUri":false,"isOptimized":false,"maxResolution":0,"progress":null,"resolution":0,"url":null,"videoId":null,"videoName":null}',
  comments: '{"commentsList":{},"commentsListCache":{},"pageTokens":{}}',
  connectedChromeCastDevice: '{"id":null,"name":null,"model":null}',
  connectionInfo: '{"connectionType":"wifi","effectiveConnectionType":"unknown","isOnline":true}',
  context:
    '{"accessRequestsUrl":"http://simulator.test/cloud","appCatalogUrl":"http://simulator.test/cloud","auth":"http://simulator.test/identity","authCloud":"http://simulator.test/cloud","authRedirectUrl":"http://simulator.test/","client":"http://simulator.test/cloud","config":"http://simulator.test/cloud","device":"http://simulator.test/cloud","deviceNetwork":"http://simulator.test/cloud","ota":"http://simulator.test/cloud","productServiceUrl":"http://simulator.test/cloud","share":"http://simulator.test/cloud","sharedFiles":"http://simulator.test/cloud","sumoLogicUrl":"http://simulator.test/collector/logs","webViewUrl":"http://simulator.test","expirationTime":1798446579785}',
  deviceReboot:
    '{"rebootDone":false,"rebootInProgress":false,"rebootTimedOut":false,"rebootTimeStamp":0,"shuttingDown":false,"userIdStartedReboot":false}',
  engagements:
    '{"albums":{"organizeAlbum":false},"ddBrdcrmb":{"pStatus":false,"status":false},"hamburgerMenu":{"syncCloudStorage":false},"help":{"status":false},"holidayTheme":{"holidayEngagementShow":false},"kinfoldView":{"postMemory":false},"mediaView":{"filterPhotosTab":true},"stashwellService":{"stashwellServiceShown":false},"poorConnection":{"coolDownTime":1798360177341},"printWithSprocket":{"installSprocket":false,"sprocketGuide":null},"siv":{"addDescription":false,"dialogMounted":null,"sivOpenedCount":0},"triggerRules":{"appFirstLaunchTime":1798360186736,"appInstallTime":1798360177341,"appSecondLaunchTime":null,"coolDownTime":1798360496531,"timeSpent":1798360191196}}',
  eula: '{"EULAVersion":"4078-705022-A09"}',
  finishedFtue: '{"abAndroidAlertCounter":0,"36cd368210967f5a0f4b2a70":true}',
  forceUpdate:
    '{"appUrls":{"appStoreUrl":"https://ulo.example.com/app-store","playMarketUrl":"https://ulo.example.com/play-store"},"availableAppVersion":null,"availableAppVersionWhatsNew":null,"skipUpdateTime":1798360187496,"updateAvailableBreadcrumbs":false,"updateAvailableCardVisible":false}',
  multiSort:
    '{"fileExplorer":{"orderBy":"size","order":"desc"},"albumsTab":{"orderBy":"cTime"},"albumsPage":{"order":"desc","orderBy":"cTime"},"isMultiSortAvailable":true,"isFileGroupsSortAvailable":true,"mediaGridView":{"mosaicGridView":true}}',
  nav: '{"scene":null,"fileSliderTargetScene":null,"isDrawerOpen":false,"isPasscodeVisible":false,"passwordPdfOverlay":null,"prevHistoryPathScene":null,"prevImagePickerScene":null}',
  network:
    '{"availableDeviceUrlTypes":{"proxyURL":true,"internalDNSName":true,"internalURL":true,"portForwardURL":true},"currentDeviceUrl":"http://simulator.test/box/ulo-box-0001/name","urlType":"internalDNSName","internalNetworkSSID":"Lindholm"}',
  onesignal:
    '{"userId":"push-subscription","pushToken":"push-token","clientDetails":{"clientGuid":"f96ff960-3c3d-4978-a96e-abaefd143f6e","clientId":"773d5c29-140d-4c64-8c59-14b4e59e0540"}}',
  permissions: '{"__kind__":"OrderedMap","items":[]}',
  privacyStatement: '{"privacyStatementByUserId":{},"privacyStatementShow":false,"updateVersionErrored":false}',
  reactions: '{"reactionsEntities":{}}',
  session:
    '{"currentDeviceID":"ulo-box-0001","devices":[{"deviceId":"ulo-box-0001","name":"ulo","type":"zephplus2","serialNumber":"QTFGJ6MQNAVY","apiVersion":"2.14.0-1700","firmware":{"wiri":"9.6.0-104"},"network":{"internalDNSName":"http://simulator.test/box/ulo-box-0001/name","internalURL":"http://simulator.test/box/ulo-box-0001/local","portForwardURL":"http://simulator.test/box/ulo-box-0001/forwarded","proxyURL":"http://simulator.test/box/ulo-box-0001/relay","localIpAddress":"127.0.0.1","lastSSID":"Lindholm"},"wifi":{"ssid":"Lindholm","frequency":5180,"rssi":-48,"rssiAverage":-50,"signalLevel":0.9},"attachedStatus":"APPROVED","ownerAccess":true,"cloudConnected":true,"ENUM_DEVICE_TYPE":20,"id":"ulo-box-0001","boot":{"type":"none","time":"2026-12-27T08:29:29.972Z"},"disk":{"mode":"single"},"features":{"wifi":true},"storage":{"capacity":270553174016,"used":28286312448},"securityCode":"BPNAC9ES5","localCode":"MBKAQAYJ2Z6NGN4K"}],"sessionId":"58e9e88e-f613-c696-6a13-13d6481261b6","user":{"user_metadata":{"first_name":"Mira","last_name":"Lindholm","time_zone_name":"UTC"},"sub":"36cd368210967f5a0f4b2a70","email_verified":true,"user_id":"36cd368210967f5a0f4b2a70","email":"mira.lindholm@example.com","nickname":"mira.lindholm","isPreUser":false,"timeZoneGMT":"+00:00"},"token":{"expiresIn":1798445983}}',
  settings:
    '{"cache":{"size":"zero bytes","stopCaching":false},"cameraAutoBackup":true,"cameraAutoBackupFolders":{},"cameraAutoBackupTo":{"deviceId":"ulo-box-0001","rootId":"root"},"deviceUsers":{"deviceUsers":[],"selectedDevice":null,"selectedUserDetails":null,"showSpinner":false,"usersDetailsUpdated":false,"userToRemoveFromDevice":null},"passcode":{"passNeedConfirm":false,"set":false,"takingPhoto":false},"pip":{"accepted":null,"agreementId":"pip-ulo-box-0001","previousAcceptedStatus":null,"showUpdatedAnalyticsScreen":false},"prevScene":"fileExplorer","termsOfService":true,"touchID":{"available":false,"enabled":false,"turnOffPasscode":false},"troubleShooting":{"pingDeviceSuccess":null,"shutDownDevice":null,"timeoutReached":null,"troubleShootingComplete":null},"updateDeviceName":false,"useCellData":false,"useLocationServices":false,"wifi":{"minAvgRssi":-70,"minRssiAlertTimeout":86400000,"checkDeviceRssiTimestamp":1798360187612,"minCheckDeviceFwTimeout":3600000,"checkDeviceFirmwareTimestamp":0,"isCheckDeviceFwEnabled":true}}',
  themeColor: '{"autoDarkMode":true,"persistedTheme":"cyan","themeColor":"cyan"}',
  version: '10',
  eol: '{"eolCard":{"title":"ulo is retiring","text":"Tap to learn what this means for you."},"eolPipStatus":false,"eolPopUp":{"title":"ulo is retiring","headerDescription":"Your photos stay on your device. Please copy them to another place.","actionButton":{"title":"Learn more","url":"https://ulo.example.com/retiring"}},"isEndOfSupport":false,"showEndOfLife":false,"showEolPopUp":false}',
  remoteMessage:
    '{"appVersion":"","dismissedRemoteMessages":[],"remoteMessageCard":{},"remoteMessagePopUp":{},"showRemoteMessageCard":false}',
  deviceIdSentToOTABucket: '{"ulo-box-0001":true}',
  history: '{"__kind__":"List","items":["root-36cd368210967f5a0f4b2a70"]}',
  multiDeviceOnboarding: '{"deviceId":""}',
  onboarding:
    '{"attachedDevice":{},"enterSecurityCode":{"alreadyOnboardedError":false,"deviceOfflineLoopCompleted":false,"isDeviceOffline":false,"isInvalidSecurityCode":false,"onboardingBlockedError":false,"ownerStatus":{},"requestFailed":false,"requestStart":false,"securityCode":"","unknownError":false,"userAgreementStatus":false,"userAlreadyAttached":false},"localDeviceDiscovery":{"alreadyOnboardedError":false,"localAttachmentDevice":{},"localAttachmentSpinner":false,"localDeviceSearchInProgress":null,"localDevicesFound":[],"localDevicesSearchRetry":null,"localDevicesToSearch":[]},"zephBoarding":{"bleConnectedUloId":"","boarding":false,"device":{},"kinfoldPage":false,"userFinishedPip":false}}',
  sciPopUps: '{"isSciInfoPopupShown":false,"isSciProviderDisabled":{"showBreadcrumb":false,"shown":false}}',
  familyTab:
    '{"familyDetails":{"deviceUsers":[{"userId":"36cd368210967f5a0f4b2a70","status":"APPROVED","adminFlag":true,"user_id":"36cd368210967f5a0f4b2a70","email":"mira.lindholm@example.com","nickname":"mira.lindholm","isPreUser":false,"user_metadata":{"first_name":"Mira","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/0.png","profile_image":"http://simulator.test/cloud/portraits/0.png","userFullName":"Mira Lindholm"},{"userId":"de8c134643ef52ebb67c2fd6","status":"APPROVED","adminFlag":false,"user_id":"de8c134643ef52ebb67c2fd6","email":"jonas.lindholm@example.com","nickname":"jonas.lindholm","isPreUser":false,"user_metadata":{"first_name":"Jonas","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/1.png","profile_image":"http://simulator.test/cloud/portraits/1.png","userFullName":"Jonas Lindholm"}],"deviceUsersTemp":[{"userId":"36cd368210967f5a0f4b2a70","status":"APPROVED","adminFlag":true},{"userId":"de8c134643ef52ebb67c2fd6","status":"APPROVED","adminFlag":false}],"isLoading":null,"isErrored":null,"isSucceeded":null,"invitesCounterBeforeInvite":null,"invitesCounterAfterInvite":null,"userToRemoveFromDevice":null},"inviteMembers":{"isInviteSuccessful":null,"contactsPermission":null,"phoneContacts":[],"emailsToInvite":null},"posts":{"addPostViewOpened":false,"errored":false,"pageToken":"","posts":[{"id":"post-278","name":" ","description":"Christmas","count":1,"cTime":"2026-12-26T18:22:24Z","mTime":"2026-12-27T08:29:29Z","minTime":"2026-12-26T15:22:24Z","maxTime":"2026-12-26T15:22:24Z","commentsCount":1,"myReactions":[],"reactions":[{"name":"love","count":1,"entities":[{"id":"de8c134643ef52ebb67c2fd6","type":"user"}]}],"post":true,"creatorEntity":{"id":"36cd368210967f5a0f4b2a70","type":"user"},"files":[{"id":"tqns1c","name":"IMG_20261226_152224.jpg","parentID":"folder-1-2026-Christmas","mimeType":"image/jpeg","mimeTypes":["image/jpeg"],"extension":".jpg","size":880176,"cTime":"2026-12-26T15:22:24Z","mTime":"2026-12-26T15:22:24Z","eTag":"snowfall-11-my4kit1c-0","publiclyShared":false,"privatelyShared":false,"sharedWithDeviceEntity":false,"sharedWithMe":false,"trashed":false,"storageType":"local","description":"","tags":[],"autoTags":["snowfall"],"creatorEntity":{"id":"36cd368210967f5a0f4b2a70","type":"user"},"image":{"date":"2026-12-26T15:22:24Z","width":1440,"height":1080,"orientation":1,"previewSourceHeight":1080,"city":"Uppsala","province":"Uppland","country":"Sweden","latitude":59.8586,"longitude":17.6389,"altitude":15,"cameraMake":"Norrsken","cameraModel":"N5","aperture":1.8,"focalLength":4.2,"isoSpeed":50,"exposureTime":0.001},"commentsCount":0,"myReactions":[],"reactions":[]}]}],"uploadingPosts":null,"deviceUsersCount":2,"invitesCounter":0,"isFTFPassed":false,"deviceUsersObject":{"36cd368210967f5a0f4b2a70":{"user_id":"36cd368210967f5a0f4b2a70","email":"mira.lindholm@example.com","nickname":"mira.lindholm","isPreUser":false,"user_metadata":{"first_name":"Mira","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/0.png","profile_image":"http://simulator.test/cloud/portraits/0.png","userFullName":"Mira Lindholm"},"de8c134643ef52ebb67c2fd6":{"user_id":"de8c134643ef52ebb67c2fd6","email":"jonas.lindholm@example.com","nickname":"jonas.lindholm","isPreUser":false,"user_metadata":{"first_name":"Jonas","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/1.png","profile_image":"http://simulator.test/cloud/portraits/1.png","userFullName":"Jonas Lindholm"},"18e6ebca0248e5cd4e24685f":{"user_id":"18e6ebca0248e5cd4e24685f","email":"elsa.sandberg@example.com","nickname":"elsa.sandberg","isPreUser":false,"user_metadata":{"first_name":"Elsa","last_name":"Sandberg","time_zone_name":"UTC"},"userFullName":"Elsa Sandberg"}},"deviceUsersArray":[{"user_id":"36cd368210967f5a0f4b2a70","email":"mira.lindholm@example.com","nickname":"mira.lindholm","isPreUser":false,"user_metadata":{"first_name":"Mira","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/0.png","profile_image":"http://simulator.test/cloud/portraits/0.png","userFullName":"Mira Lindholm"},{"user_id":"de8c134643ef52ebb67c2fd6","email":"jonas.lindholm@example.com","nickname":"jonas.lindholm","isPreUser":false,"user_metadata":{"first_name":"Jonas","last_name":"Lindholm","time_zone_name":"UTC"},"picture":"http://simulator.test/cloud/portraits/1.png","profile_image":"http://simulator.test/cloud/portraits/1.png","userFullName":"Jonas Lindholm"}],"invitedUsersArray":[],"selectedPost":"","deletingPost":"","isRefreshingDeviceUserData":false,"userToRemoveFromDevice":null}}',
};
