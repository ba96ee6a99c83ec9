/*
 * Holds the Dutch text of an end-user licence agreement as a constant, with no logic of its own.
 * The outer array is the document in reading order and each inner array is one paragraph, heading
 * or lettered clause, cut into pieces wherever an address has to appear. Those addresses come from
 * the shared `links` object, so the translation carries only prose and no literal address. The
 * `links` properties are read once, while this module loads, so `links` must be initialised by
 * then and a later change to it would not reach the finished array. `Wording` is used purely as a
 * compile-time check.
 */
import { links, type Wording } from '../../wording';

/**
 * Pieces carry their own spacing: text before a link ends in a space, and text after it starts
 * with a space or full stop. The vulnerability paragraph shows this with five pieces: text, mail
 * address, ' of volg de stappen op ', link, closing text. Article numbers are typed by hand,
 * inside headings and cross-references alike. Inserting an article after 22 would turn 23 into 24,
 * so articles 2 and 22 would point wrongly, and the survival line after article 18 would need 24
 * and 36 to 40 shifted to 25 and 37 to 41. Strings containing an apostrophe, such as "foto's", use
 * double quotes.
 */
export const nl: Wording = [
  [],
  ['LICENTIEOVEREENKOMST VOOR EINDGEBRUIKERS'],
  [
    'KENNISGEVING OVER DE BESLECHTING VAN GESCHILLEN. Deze overeenkomst is een contract tussen u en de onderneming die op uw apparaat en de verpakking als fabrikant is vermeld (“wij”, “ons” en “onze”). Als wij het niet eens worden, geldt artikel 37: eerst zoeken wij samen een oplossing en pas daarna kan een rechter beslissen. Lees dat artikel zorgvuldig voordat u akkoord gaat.',
  ],
  [
    "1. REIKWIJDTE. Deze overeenkomst geldt voor deze app, de software op uw opslagapparaat, de onlinediensten die beide verbinden en alle updates en instructies die wij daarvoor leveren. Samen noemen wij die de “Software”. “Apparaat” is ons opslagapparaat dat u met de Software gebruikt. “Inhoud” zijn de foto's, video's, documenten en andere bestanden die u of uw genodigden op een Apparaat bewaren of via de Software versturen. De Software wordt u in licentie gegeven, niet verkocht. Voor het Apparaat zelf geldt een eigen beperkte garantie.",
  ],
  [
    'DOOR OP “IK GA AKKOORD” TE TIKKEN OF DE SOFTWARE TE INSTALLEREN OF TE GEBRUIKEN, AANVAARDT U DEZE OVEREENKOMST. U BEVESTIGT OOK DAT U ONZE PRIVACYVERKLARING OP ',
    links.privacyInCapitals,
    ' HEBT GELEZEN EN DAT U ZICH HOUDT AAN ONS GEBRUIKSBELEID OP ',
    links.conductInCapitals,
    '.',
  ],
  [
    'AANVAARDT U DEZE OVEREENKOMST NIET, INSTALLEER EN GEBRUIK DE SOFTWARE DAN NIET. U KUNT HET APPARAAT DAN TERUGBRENGEN NAAR DE WINKEL WAAR U HET KOCHT, VOLGENS DE RETOURVOORWAARDEN VAN DIE WINKEL EN HET RECHT DAT OP UW AANKOOP VAN TOEPASSING IS.',
  ],
  [
    'U mag deze overeenkomst alleen aanvaarden als u in uw woonplaats oud genoeg bent om een bindend contract te sluiten. Anders moet een ouder of voogd haar voor u lezen en aanvaarden. Gebruikt u de Software voor een bedrijf of andere organisatie, dan aanvaardt u de overeenkomst namens die organisatie en bevestigt u daartoe bevoegd te zijn; “u” omvat dan ook die organisatie.',
  ],
  [
    '2. UW LICENTIE. Zolang u deze overeenkomst naleeft, mag u de Software installeren en gebruiken op telefoons, tablets en computers die u bezit of beheert, en op uw Apparaat, om uw Inhoud op te slaan, te bekijken, te delen en te beschermen. Deze toestemming is persoonlijk, kosteloos en niet-exclusief en kan alleen volgens artikel 23 worden ingetrokken. U mag één reservekopie van de installeerbare Software maken. Wij behouden alle rechten die deze overeenkomst u niet uitdrukkelijk verleent.',
  ],
  [
    '3. PRIVACY. Om te werken heeft de Software enige informatie nodig over u, uw Apparaat en het gebruik. Onze privacyverklaring vermeldt wat wij verzamelen, waarom, hoe lang wij het bewaren en welke keuzes u hebt. U leest haar op ',
    links.privacy,
    '. Uw Inhoud blijft op uw Apparaat. Wij bekijken die niet, tenzij u erom vraagt, bijvoorbeeld bij een verzoek om ondersteuning, of de wet ons ertoe verplicht.',
  ],
  [
    '4. AANVAARDBAAR GEBRUIK. U bent verantwoordelijk voor wat u en uw genodigden met de Software doen. U houdt zich aan ons gebruiksbeleid, dat deel uitmaakt van deze overeenkomst en te lezen is op ',
    links.conduct,
    ". Gebruik de Software met name niet om de wet te overtreden, anderen te schaden of lastig te vallen, schadelijke programma's te verspreiden of materiaal op te slaan of te delen dat u niet mag gebruiken.",
  ],
  [
    '5. UPDATES. Wij kunnen updates leveren die fouten herstellen, beveiligingslekken dichten of functies toevoegen, wijzigen of verwijderen. Voor de veiligheid van uw Apparaat kan de Software updates zoeken en installeren zonder het u telkens te vragen; kunt u in de instellingen van uw Apparaat het tijdstip kiezen, dan wordt uw keuze gerespecteerd. Sommige functies werken mogelijk pas na een update. Updates maken deel uit van de Software en vallen onder deze overeenkomst, tenzij ze eigen voorwaarden hebben.',
  ],
  [
    '6. BEVEILIGING. Wij spannen ons in om de Software tegen aanvallen te beschermen, maar geen enkel verbonden product is zonder risico. Draag uw deel bij: kies een sterk wachtwoord dat u nergens anders gebruikt, houd het geheim, installeer updates tijdig en verwijder personen en telefoons die geen toegang meer horen te hebben. Meld het ons direct als u denkt dat iemand uw account zonder toestemming heeft gebruikt.',
  ],
  [
    'Vindt u een kwetsbaarheid in de Software, meld die dan aan ons voordat u anderen inlicht, zodat wij alle gebruikers kunnen beschermen. Schrijf naar ',
    links.securityMailInCapitals,
    ' of volg de stappen op ',
    links.security,
    '. Wij ondernemen geen juridische stappen tegen wie te goeder trouw naar kwetsbaarheden zoekt, andermans gegevens ongemoeid laat en ons redelijke tijd geeft om te reageren.',
  ],
  [
    '7. UW ACCOUNT. Voor de meeste functies is een account nodig. U verstrekt juiste gegevens, houdt die actueel en deelt uw wachtwoord niet. Wie een Apparaat als eerste instelt, wordt de eigenaar en kan anderen uitnodigen, goedkeuren en verwijderen. U bent verantwoordelijk voor alles wat via uw account gebeurt, tenzij u ons misbruik hebt gemeld of het misbruik aan ons te wijten is.',
  ],
  [
    '8. UW INHOUD. Uw Inhoud is van u of van degene die u het gebruik ervan heeft toegestaan. Wij maken geen aanspraak op de eigendom. U staat ons toe uw Inhoud te verzenden, om te zetten en weer te geven, uitsluitend voor zover nodig voor de functies die u gebruikt, bijvoorbeeld om een klein voorbeeld te maken, een bestand naar uw telefoon te sturen of een door u gedeelde link te openen. Deze toestemming eindigt wanneer de Inhoud wordt verwijderd of de functie wordt uitgezet.',
  ],
  [
    '9. DELEN. U bepaalt wie uw Inhoud mag zien. Wie een gedeelde link ontvangt, kan die mogelijk openen en doorgeven totdat u de link verwijdert. Wie al een kopie heeft opgeslagen, houdt die ook nadat u stopt met delen. Zorg dat anderen instemmen voordat u beelden van hen deelt.',
  ],
  [
    '10. WAT NIET MAG. Behalve waar de wet u een recht geeft dat deze overeenkomst niet kan ontnemen, mag u niet: (a) de Software kopiëren, verkopen, verhuren, uitlenen of in sublicentie geven; (b) haar wijzigen of er afgeleide werken van maken; (c) haar ontleden, decompileren of anderszins de broncode trachten te verkrijgen; (d) haar beveiliging of technische beperkingen omzeilen; (e) vermeldingen van auteursrecht of merken verwijderen; of (f) haar gebruiken om een concurrerend product te bouwen.',
  ],
  [
    '11. OPENSOURCESOFTWARE. Delen van de Software worden door derden onder opensourcelicenties beschikbaar gesteld. Voor die delen geldt bij verschillen de opensourcelicentie in plaats van deze overeenkomst. De vermeldingen, en hoe u de broncode krijgt als u daar recht op hebt, vindt u in de instellingen van deze app en in de documentatie van uw Apparaat.',
  ],
  [
    '12. DIENSTEN EN APPS VAN DERDEN. De Software kan samenwerken met diensten, apps en apparaten die wij niet maken, zoals cloudopslag waaruit u bestanden importeert of een televisie waarop u een video afspeelt. De makers zijn daarvoor verantwoordelijk en hun eigen voorwaarden en privacyregels gelden voor uw gebruik. Ze kunnen veranderen of stoppen, en daarmee ook de functies die ervan afhangen.',
  ],
  [
    '13. BEWAAR EEN TWEEDE KOPIE. Elk opslagapparaat kan defect raken, zoekraken of beschadigd worden. Een Apparaat met de enige kopie van uw Inhoud is geen back-up. Bewaar van alles wat u belangrijk vindt ten minste één extra kopie op een andere plek. Kopieer de Inhoud die u wilt houden en wis daarna het Apparaat voordat u het reset, laat repareren, retourneert of weggeeft.',
  ],
  [
    '14. TOEGANG OP AFSTAND. Om u buitenshuis toegang tot uw Apparaat te geven, kan de Software gegevens via onze servers leiden of een verbinding via uw router openen. Toegang op afstand hangt af van uw internetverbinding, uw netwerkinstellingen en diensten die wij niet beheren. Zij kan soms traag of niet beschikbaar zijn.',
  ],
  [
    '15. WIJZIGINGEN IN ONLINEDIENSTEN. Wij kunnen onlinediensten geheel of gedeeltelijk wijzigen, beperken of beëindigen, bijvoorbeeld omdat de techniek of de wet is veranderd, om misbruik te voorkomen of omdat de ondersteuning van een Apparaat is geëindigd. Vervalt daardoor een hoofdfunctie van uw Apparaat, dan melden wij dat waar mogelijk tijdig, zodat u uw Inhoud kunt veiligstellen. De Inhoud blijft op uw Apparaat en is op uw thuisnetwerk bereikbaar zolang het Apparaat en zijn software dat toelaten.',
  ],
  [
    '16. KOSTEN. De Software is kosteloos, tenzij wij vóór uw bestelling duidelijk anders vermelden. Uw internet- of mobiele provider kan kosten rekenen voor de gegevens die de Software verzendt en ontvangt. In de instellingen van de app kunt u back-ups tot wifi beperken.',
  ],
  [
    "17. EIGENDOM. De Software, het ontwerp ervan en onze namen, logo's en merken behoren toe aan ons of onze licentiegevers en zijn wettelijk beschermd. Deze overeenkomst geeft u geen recht om onze namen, logo's of merken te gebruiken.",
  ],
  [
    '18. UW IDEEËN. Wij horen graag wat u vindt. Stuurt u ons een suggestie, dan mogen wij die vrij gebruiken, zonder vergoeding en zonder geheimhoudingsplicht. Stuur ons geen ideeën die u voor uzelf wilt houden.',
  ],
  ['De artikelen 10, 17 tot en met 21, 24 en 36 tot en met 40 blijven na het einde van deze overeenkomst gelden.'],
  ['19. WAT WIJ NIET GARANDEREN'],
  [
    'a. DE SOFTWARE WORDT GELEVERD “IN DE HUIDIGE STAAT” EN “ZOALS BESCHIKBAAR”. BUITEN WAT DEZE OVEREENKOMST UITDRUKKELIJK TOEZEGT, GEVEN WIJ EN ONZE LEVERANCIERS GEEN ENKELE GARANTIE, UITDRUKKELIJK, STILZWIJGEND OF WETTELIJK.',
  ],
  [
    'b. WIJ GEVEN MET NAME GEEN STILZWIJGENDE GARANTIE VAN VERKOOPBAARHEID, BEVREDIGENDE KWALITEIT, GESCHIKTHEID VOOR EEN BEPAALD DOEL, EIGENDOM OF NIET-INBREUK.',
  ],
  [
    'c. WIJ GARANDEREN NIET DAT DE SOFTWARE ALTIJD BESCHIKBAAR OF FOUTLOOS IS, DAT ELKE FOUT WORDT HERSTELD OF DAT INHOUD NOOIT VERLOREN KAN GAAN OF BESCHADIGD KAN RAKEN.',
  ],
  [
    'd. NIETS WAT WIJ, ONZE MEDEWERKERS OF ONZE DEALERS ZEGGEN OF SCHRIJVEN, VORMT EEN GARANTIE, TENZIJ WIJ DAT UITDRUKKELIJK SCHRIFTELIJK BEVESTIGEN.',
  ],
  ['e. Deze uitsluitingen laten de beperkte garantie op uw Apparaat en uw wettelijke garantie als koper onverlet.'],
  ['20. GRENZEN VAN ONZE AANSPRAKELIJKHEID'],
  [
    'a. WIJ EN ONZE LEVERANCIERS ZIJN NIET AANSPRAKELIJK VOOR INDIRECTE, BIJKOMENDE, BIJZONDERE, PUNITIEVE OF GEVOLGSCHADE, GEDERFDE WINST, GEMISTE OMZET, VERLOREN OF BESCHADIGDE INHOUD, OF DE KOSTEN VAN HERSTEL VAN INHOUD OF VERVANGING VAN DE SOFTWARE.',
  ],
  [
    'b. IN ALLE ANDERE GEVALLEN ZIJN WIJ EN ONZE LEVERANCIERS U OP GROND VAN DEZE OVEREENKOMST IN TOTAAL TEN HOOGSTE DE PRIJS VERSCHULDIGD DIE U HEBT BETAALD VOOR HET APPARAAT WAARMEE U DE SOFTWARE GEBRUIKT.',
  ],
  [
    'c. DEZE BEPERKINGEN GELDEN ONGEACHT DE RECHTSGROND VAN DE VORDERING, NALATIGHEID INBEGREPEN, EN OOK ALS WIJ WISTEN DAT DE SCHADE KON ONTSTAAN.',
  ],
  [
    'd. Niets in deze overeenkomst beperkt onze aansprakelijkheid of sluit die uit voor overlijden of letsel door onze nalatigheid, voor bedrog, voor schade door onze opzet of grove schuld, of voor al het andere waarvoor de wet beperking of uitsluiting niet toestaat.',
  ],
  [
    "21. AANSPRAKEN VAN DERDEN. Spreekt iemand ons aan omdat u de Software in strijd met deze overeenkomst hebt gebruikt, of wegens Inhoud die u hebt opgeslagen of gedeeld, dan vergoedt u onze schade en redelijke kosten. Bent u consument, dan geldt dit alleen als de schending aan u te wijten is. Wij melden u zo'n aanspraak onverwijld en schikken niet op uw kosten zonder u eerst te raadplegen.",
  ],
  [
    '22. LOOPTIJD. Deze overeenkomst gaat in wanneer u haar aanvaardt en loopt totdat zij volgens artikel 23 wordt beëindigd. U kunt haar op elk moment beëindigen door de Software van uw telefoons, tablets en computers te verwijderen en niet meer op uw Apparaat te gebruiken.',
  ],
  [
    '23. WANNEER WIJ MOGEN BEËINDIGEN. Wij kunnen uw toegang opschorten of deze overeenkomst beëindigen als u haar ernstig of herhaaldelijk schendt, of als de wet ons daartoe verplicht. Tenzij er een dringende reden is, zoals gevaar voor anderen, melden wij u eerst wat er mis is en geven wij u een redelijke termijn voor herstel.',
  ],
  [
    '24. GEVOLGEN VAN BEËINDIGING. Met deze overeenkomst eindigt uw toestemming om de Software te gebruiken en moet u alle kopieën verwijderen. Wij kunnen uw account na een redelijke termijn verwijderen. De Inhoud op uw Apparaat wordt hierdoor niet geraakt; kopieer die voordat u het gebruik van het Apparaat staakt.',
  ],
  [
    '25. UW APPARAAT DOORGEVEN. Verkoopt u uw Apparaat of geeft u het weg, dan mag u de software erop samen met het Apparaat overdragen, mits u uw Inhoud wist, het Apparaat uit uw account verwijdert, geen kopieën houdt en de nieuwe eigenaar deze overeenkomst aanvaardt. Uw account en uw licentie voor deze app zijn niet overdraagbaar.',
  ],
  [
    '26. EXPORT. Wetten van verschillende landen beperken waarheen de Software mag worden verzonden en wie haar mag gebruiken. U leeft deze wetten na en bevestigt dat u niet woont in een land, en niet staat op een lijst van personen, waaraan de Software niet mag worden geleverd.',
  ],
  [
    '27. OVERHEIDSINSTANTIES. De Software is commerciële computersoftware, volledig met particuliere middelen ontwikkeld. Overheidsinstanties krijgen alleen de rechten die deze overeenkomst elke andere gebruiker geeft.',
  ],
  [
    '28. GEVAARLIJK GEBRUIK. De Software is niet ontworpen voor situaties waarin een fout kan leiden tot overlijden, letsel of ernstige schade aan eigendom of milieu, zoals medische apparatuur, de besturing van voertuigen of vliegtuigen, of kerninstallaties. Gebruik haar daar niet.',
  ],
  [
    '29. VROEGE VERSIES. Wij kunnen u functies aanbieden die als test-, preview- of bètaversie zijn aangeduid. Ze werken mogelijk niet goed en kunnen veranderen of verdwijnen. Gebruik ze niet met Inhoud waarvan u geen andere kopie hebt.',
  ],
  [
    '30. APPSTORES. Hebt u deze app uit een appstore gedownload, dan geldt deze overeenkomst tussen u en ons, niet met de exploitant van de store. De exploitant is niet verantwoordelijk voor de app en hoeft die niet te onderhouden of te ondersteunen. U moet ook de regels van de store naleven. De exploitant kan zich op dit artikel beroepen en het tegenover u afdwingen.',
  ],
  [
    '31. AUTEURSRECHT. Respecteer het werk van anderen. Meent u dat iemand via onze onlinediensten inbreuk maakt op uw auteursrecht, stuur ons dan een melding met het werk, de plaats waar het wordt gedeeld, uw contactgegevens en de bevestiging dat uw informatie juist is. Wij kunnen de toegang tot gedeeld materiaal blokkeren en accounts bij herhaalde inbreuk sluiten.',
  ],
  [
    '32. KINDEREN. Kinderen mogen de Software alleen gebruiken met toestemming en onder toezicht van een ouder of voogd, die verantwoordelijk is voor wat zij ermee doen. Wij maken niet bewust accounts voor kinderen onder de leeftijd waarop zij wettelijk met het gebruik van hun gegevens kunnen instemmen.',
  ],
  [
    '33. WIJZIGING VAN DEZE OVEREENKOMST. Wij kunnen deze overeenkomst wijzigen als de Software of de wet verandert. Is een wijziging voor u van belang, dan melden wij die vooraf in de app of per e-mail en vragen wij u de nieuwe versie te aanvaarden. Doet u dat niet, dan kunt u het gebruik volgens artikel 22 staken. Een wijziging werkt nooit terug.',
  ],
  [
    '34. KENNISGEVINGEN. Wij kunnen u berichten sturen in de app of naar het e-mailadres van uw account. U bereikt ons via de hulppagina van deze app of per post op het adres op de verpakking van uw Apparaat.',
  ],
  [
    '35. OVERDRACHT VAN DEZE OVEREENKOMST. Wij mogen deze overeenkomst overdragen aan een andere onderneming die de Software overneemt, mits uw rechten daardoor niet worden beperkt. U mag haar alleen volgens artikel 25 overdragen.',
  ],
  [
    '36. TOEPASSELIJK RECHT. Deze overeenkomst wordt beheerst door het recht van het land waar de op uw Apparaat vermelde onderneming statutair is gevestigd, met uitsluiting van het conflictenrecht. Het Verdrag der Verenigde Naties inzake internationale koopovereenkomsten betreffende roerende zaken is niet van toepassing. Als consument behoudt u ook de bescherming van de dwingende regels van het land waar u woont.',
  ],
  [
    '37. GESCHILLENBESLECHTING. Gaat er iets mis, praat dan eerst met ons: de meeste problemen lost onze klantenservice snel op. Vinden wij binnen 60 dagen na uw schrijven samen geen oplossing, dan kan elke partij naar de rechter. Als consument kunt u een vordering instellen bij de rechter van uw woonplaats, en kunnen wij u alleen daar dagvaarden. Regels op grond waarvan u zich tot een consumenten- of bemiddelingsinstantie kunt wenden, blijven onverlet.',
  ],
  [
    '38. GEDEELTELIJKE ONGELDIGHEID; AFSTAND VAN RECHT. Oordeelt een rechter dat een deel van deze overeenkomst ongeldig is, dan blijft de rest gelden. Oefenen wij een recht niet direct uit, dan doen wij er geen afstand van.',
  ],
  [
    '39. RECHTEN VAN CONSUMENTEN. De artikelen 19 en 20 gelden alleen voor zover de wet dat toestaat. Veel landen geven consumenten rechten die een contract niet kan beperken of uitsluiten, en deze overeenkomst doet dat niet. Als consument behoudt u alle rechten die het recht van uw woonplaats u geeft.',
  ],
  [
    '40. VOLLEDIGE OVEREENKOMST. Deze overeenkomst vormt met het gebruiksbeleid de volledige overeenkomst tussen u en ons over de Software en vervangt alle eerdere. Is zij vertaald, dan geldt de versie in de taal waarin u haar hebt aanvaard, tenzij het recht van uw woonplaats anders bepaalt.',
  ],
];
