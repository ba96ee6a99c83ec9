/*
 * Holds the Dutch wording of the Kestravel terms as a constant of type Wording, evaluated once on
 * import. Unbroken paragraphs are one-string arrays, while a paragraph is split into several
 * pieces where a bold phrase or a link value interrupts the sentence. The link targets come from
 * the shared links object instead of being typed into the prose, so changing a target there needs
 * no edit to this text. Bold comes from strong and the centred title from center, which leaves the
 * strings themselves free of markup. The reader meets the sections in array order, and their
 * numbers are part of the heading strings.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Capitalised Diensten and Geschil are defined terms, introduced in quotation marks in the
 * introduction and in clause 10.a; lower-casing a later use would detach it from its definition.
 * The liability cap in section 9 is the larger of two amounts: someone who paid 10 dollars in the
 * twelve months before the claim is capped at 25, someone who paid 40 at 40. The amount in clause
 * k uses the Dutch thousands point, so 1.000 means one thousand, not one. Apostrophes need care
 * when editing: the one in webpagina's is escaped inside single quotes, while the paragraph with
 * zo'n uses double quotes instead.
 */
export const nl: Wording = [
  [center('SERVICEVOORWAARDEN VAN KESTRAVEL')],
  [
    strong(
      'LET OP: ARTIKEL 10 VERPLICHT U GESCHILLEN MET ONS TE BESLECHTEN DOOR INDIVIDUELE, BINDENDE ARBITRAGE. HET BEPERKT WAT U VAN EEN RECHTER KUNT VRAGEN EN HOE LANG U EEN VORDERING KUNT INSTELLEN, EN SLUIT COLLECTIEVE PROCEDURES UIT.',
    ),
  ],
  [
    'Deze overeenkomst geldt tussen u en Halvorn en haar gelieerde ondernemingen (samen "HVT", "wij" of "ons"). Zij betreft Kestravel, onze winkel met apps voor uw opslagapparaat, met de bijbehorende software, webpagina\'s en onlinediensten (de "Diensten").',
  ],
  [
    strong(
      'DOOR DEZE OVEREENKOMST TE AANVAARDEN OF DE DIENSTEN TE GEBRUIKEN, BENT U GEBONDEN AAN DEZE OVEREENKOMST EN AAN DE IN ARTIKEL 5 GENOEMDE HVT-PRIVACYVERKLARING. GAAT U NIET AKKOORD, GEBRUIK DE DIENSTEN DAN NIET.',
    ),
  ],
  [
    'Wij kunnen deze overeenkomst wijzigen. Belangrijke wijzigingen melden wij u voordat ze ingaan; door de Diensten daarna te gebruiken, aanvaardt u ze. Om de Diensten te gebruiken moet u ten minste 18 jaar oud of in uw woonplaats meerderjarig zijn.',
  ],
  [strong('1. GEBRUIK VAN DE DIENSTEN EN DE GRENZEN DAARVAN')],
  [
    'Zolang u deze overeenkomst naleeft, verlenen wij u een persoonlijke, beperkte, niet-exclusieve licentie om de Diensten te gebruiken met een opslagapparaat van ons dat u bezit of waarvoor u bent uitgenodigd. U mag deze licentie niet overdragen.',
  ],
  [
    'Met de Diensten kunt u apps voor uw opslagapparaat vinden, installeren en gebruiken. Sommige apps zijn van ons, andere van derden. Voor een app kunnen aanvullend eigen voorwaarden gelden.',
  ],
  [
    'U mag de Diensten niet gebruiken om de wet te overtreden, inbreuk te maken op rechten van anderen, schadelijke software te verspreiden of onbevoegd een systeem binnen te dringen. U mag de Diensten niet verstoren, kopiëren, doorverkopen of aan reverse-engineering onderwerpen, behalve voor zover de wet dat uitdrukkelijk toestaat.',
  ],
  [strong('2. RECHTEN DIE WIJ EN ONZE LICENTIEGEVERS BEHOUDEN')],
  [
    'De Diensten worden in licentie gegeven, niet verkocht. Wij en onze licentiegevers behouden alle rechten daarop die deze overeenkomst u niet uitdrukkelijk verleent. Uw eigen bestanden blijven van u.',
  ],
  [strong('3. APPARATEN VAN ANDERE FABRIKANTEN')],
  [
    'Voor de Diensten hebt u mogelijk een telefoon, computer of ander apparaat van een andere fabrikant nodig. Wij zijn daarvoor niet verantwoordelijk en garanderen niet dat de Diensten met elk van die apparaten werken.',
  ],
  [strong('4. UPDATES')],
  [
    'Wij kunnen de Diensten en de apps op uw opslagapparaat bijwerken, ook automatisch en zonder kennisgeving. Een update kan functies toevoegen, wijzigen of verwijderen. Deze overeenkomst geldt voor elke update.',
  ],
  [strong('5. REGISTRATIE, PERSOONSGEGEVENS, BETALING EN BELASTINGEN')],
  [
    'Voor de Diensten hebt u een account nodig, waarvan u de gegevens juist moet houden. Wij verzamelen gegevens over uw account, uw apparaat en uw gebruik van de Diensten zoals beschreven in de ',
    strong('HVT-privacyverklaring'),
    ', te lezen op ',
    links.privacyStatement,
    '. Schakelt u een app van een andere maker in, dan delen wij met die maker de gegevens die de app nodig heeft, voor zover de ',
    strong('HVT-privacyverklaring'),
    ' dat toestaat. Op wat die maker met de gegevens doet, is zijn eigen beleid van toepassing en niet de ',
    strong('HVT-privacyverklaring'),
    '.',
  ],
  [
    'Sommige apps kosten geld. Betalingen worden afgehandeld door een externe betaaldienstverlener onder diens eigen voorwaarden. Aankopen zijn definitief, tenzij de wet of het aanbod anders bepaalt.',
  ],
  [
    'Alle belastingen en heffingen op uw aankopen en uw gebruik van de Diensten zijn voor uw rekening, behalve belastingen op onze inkomsten.',
  ],
  [strong('6. UW INLOGGEGEVENS')],
  [
    'Houd uw gebruikersnaam en wachtwoord geheim. U bent verantwoordelijk voor wat er met uw account gebeurt. Meld het ons direct als u denkt dat iemand het zonder uw toestemming heeft gebruikt.',
  ],
  [strong('7. INHOUD EN DIENSTEN VAN DERDEN')],
  [
    'De Diensten kunnen leiden naar inhoud, apps en diensten van derden, die wij niet beheren of onderschrijven. Wij reageren op meldingen van inbreuk en kunnen accounts bij herhaalde inbreuk sluiten, zoals bepaald in het ',
    strong('HVT-auteursrechtbeleid'),
    ', te lezen op ',
    links.copyright,
    '.',
  ],
  [
    'Wij bepalen welke apps van derden worden aangeboden en kunnen elk daarvan op elk moment beperken of intrekken. Wij garanderen niet dat een app beschikbaar blijft.',
  ],
  [strong('8. GEEN GARANTIE')],
  [
    'VOOR ZOVER WETTELIJK TOEGESTAAN WORDEN DE DIENSTEN GELEVERD "IN DE HUIDIGE STAAT" EN "ZOALS BESCHIKBAAR". WIJ GEVEN GEEN UITDRUKKELIJKE OF STILZWIJGENDE GARANTIE, OOK NIET VAN VERKOOPBAARHEID, GESCHIKTHEID VOOR EEN BEPAALD DOEL OF NIET-INBREUK.',
  ],
  [
    'WIJ GARANDEREN NIET DAT DE DIENSTEN ONONDERBROKEN, VEILIG OF FOUTLOOS ZIJN. BEWAAR EEN AFZONDERLIJKE KOPIE VAN UW BESTANDEN. UW WETTELIJKE RECHTEN ALS CONSUMENT BLIJVEN ONVERLET.',
  ],
  [strong('9. BEPERKING VAN AANSPRAKELIJKHEID')],
  [
    'VOOR ZOVER WETTELIJK TOEGESTAAN ZIJN WIJ EN ONZE LICENTIEGEVERS NIET AANSPRAKELIJK VOOR INDIRECTE, BIJKOMENDE OF GEVOLGSCHADE, GEGEVENSVERLIES OF GEDERFDE WINST ALS GEVOLG VAN DE DIENSTEN.',
  ],
  [
    'ONZE TOTALE AANSPRAKELIJKHEID IS BEPERKT TOT WAT U IN DE TWAALF MAANDEN VÓÓR DE VORDERING VOOR DE DIENSTEN HEBT BETAALD, OF 25 AMERIKAANSE DOLLAR ALS DAT MEER IS. NIETS HIERIN BEPERKT AANSPRAKELIJKHEID DIE WETTELIJK NIET KAN WORDEN BEPERKT.',
  ],
  [strong('10. GESCHILLEN EN ARBITRAGE')],
  [
    strong('a. Geschillen.'),
    ' Een "Geschil" is elke vordering of onenigheid tussen u en ons over de Diensten of deze overeenkomst, ongeacht de rechtsgrond. ',
    strong('VORDERINGEN OVER DE GELDIGHEID VAN OF INBREUK OP INTELLECTUELE-EIGENDOMSRECHTEN ZIJN GEEN GESCHILLEN.'),
  ],
  [
    strong('b. Kennisgeving van een Geschil.'),
    ' Wie een Geschil aan de orde stelt, moet de ander eerst schriftelijk naam, adres, de feiten en de eis meedelen. Schrijf naar onze juridische afdeling op het adres op de verpakking van uw apparaat. Partijen proberen dan 60 dagen lang de zaak in der minne te regelen.',
  ],
  [
    strong('c. Bindende arbitrage.'),
    ' Een Geschil dat zo niet wordt opgelost, wordt beslist door een onpartijdige arbiter. ',
    strong('U EN WIJ DOEN AFSTAND VAN HET RECHT EEN GESCHIL DOOR EEN RECHTER OF JURY TE LATEN BESLISSEN.'),
    ' Het vonnis is definitief en kan door elke bevoegde rechter ten uitvoer worden gelegd.',
  ],
  [
    strong('d. Geringe vorderingen.'),
    ' U kunt een Geschil in plaats daarvan voorleggen aan de rechter voor geringe vorderingen van uw woonplaats, als het aan diens vereisten voldoet.',
  ],
  [
    strong(
      'e. TERMIJN. VOOR ZOVER WETTELIJK TOEGESTAAN MOET EEN VORDERING WORDEN INGESTELD BINNEN ÉÉN JAAR NA DE DAG WAAROP DAT VOOR HET EERST KON. DAARNA VERVALT ZIJ.',
    ),
  ],
  [
    strong(
      'f. GEEN COLLECTIEVE PROCEDURES. ELK GESCHIL WORDT INDIVIDUEEL BESLIST. U NOCH WIJ MOGEN EEN COLLECTIEVE OF REPRESENTATIEVE ACTIE OF ARBITRAGE INSTELLEN OF DAARAAN DEELNEMEN.',
    ),
  ],
  [
    strong('g. Regels en procedure.'),
    ' De arbitrage volgt de consumentenregels van het arbitrage-instituut, die zijn gepubliceerd op ',
    links.arbitration,
    ' en gelden voor zover ze met dit artikel stroken.',
  ],
  [
    strong('h. Een arbitrage beginnen.'),
    ' Vul het arbitrageverzoek in dat u vindt op ',
    links.arbitration,
    '. Stuur één exemplaar naar ons en één naar het kantoor van het instituut, vermeld op ',
    links.arbitration,
    ' (met de indieningskosten).',
  ],
  [
    strong('i. Zittingen.'),
    ' Een zitting vindt plaats per telefoon of video, of fysiek in de buurt van uw woning als de arbiter dat nodig acht. Partijen kunnen afspreken dat alleen op de stukken wordt beslist.',
  ],
  [
    strong('j. Kosten.'),
    ' Wij betalen de kosten van het instituut en de arbiter en vergoeden uw indieningskosten, tenzij de arbiter uw vordering kennelijk ongegrond acht.',
  ],
  [
    strong('k. Toewijzing boven ons laatste aanbod.'),
    ' Kent de arbiter u meer toe dan ons laatste schriftelijke aanbod, dan betalen wij u het toegewezen bedrag of, als dat meer is, 1.000 Amerikaanse dollar.',
  ],
  [
    strong('l. Advocaatkosten.'),
    ' In het geval van artikel 10.k betalen wij ook uw redelijke advocaatkosten. Wij vorderen de onze niet van u, tenzij de arbiter uw vordering kennelijk ongegrond acht.',
  ],
  [
    strong('m. Afzien van arbitrage.'),
    ' U kunt dit artikel afwijzen door ons dat binnen 30 dagen na de eerste aanvaarding van deze overeenkomst schriftelijk te melden. De rest van de overeenkomst blijft dan van kracht.',
  ],
  [
    strong('n. Scheidbaarheid.'),
    ' Is artikel 10.f voor een Geschil niet afdwingbaar, dan beslist de rechter over dat Geschil. Is een ander deel van dit artikel niet afdwingbaar, dan blijft de rest gelden.',
  ],
  [strong('11. OVERHEIDSGEBRUIKERS')],
  [
    'De Diensten zijn commerciële computersoftware, ontwikkeld met particuliere middelen. Instanties van de Amerikaanse en elke andere overheid krijgen alleen de rechten die deze overeenkomst elke gebruiker geeft.',
  ],
  [strong('12. EXPORTCONTROLE')],
  [
    'U moet de export- en sanctiewetgeving naleven die op de Diensten van toepassing is. U mag ze niet gebruiken in, of doorgeven aan, een land of persoon waarvoor die wetgeving dat verbiedt.',
  ],
  [strong('13. VRIJWARING')],
  [
    'Voor zover wettelijk toegestaan vrijwaart u ons van aanspraken van derden, met inbegrip van redelijke juridische kosten, die ontstaan doordat u bij het gebruik van de Diensten deze overeenkomst of de wet hebt geschonden.',
  ],
  [strong('14. BEËINDIGING')],
  [
    'U kunt deze overeenkomst op elk moment beëindigen door uw apps uit te schakelen en de Diensten niet meer te gebruiken. Wij kunnen uw toegang opschorten of beëindigen als u deze overeenkomst schendt of als wij de Diensten staken.',
  ],
  ['Met de overeenkomst eindigt ook uw licentie. De artikelen 2, 5, 8 tot en met 10, 13, 14 en 17 blijven gelden.'],
  [strong('15. OPENSOURCECOMPONENTEN')],
  [
    "De Diensten bevatten opensourcesoftware met eigen licenties. Geeft zo'n licentie u meer rechten dan deze overeenkomst, dan gaat die licentie voor.",
  ],
  [strong('16. ONDERSTEUNING EN FEEDBACK')],
  [
    'Hulp bij de Diensten vindt u op ',
    links.support,
    '. Voor een app van een andere maker kunt u bij die maker terecht. Ideeën en feedback die u ons stuurt, mogen wij vrij en zonder vergoeding gebruiken.',
  ],
  [strong('17. ALGEMENE BEPALINGEN')],
  [
    'Dit is de volledige overeenkomst tussen u en ons over de Diensten. Is een deel ervan niet afdwingbaar, dan blijft de rest van kracht. Door een recht niet uit te oefenen doen wij er geen afstand van. U mag deze overeenkomst niet overdragen; wij mogen haar aan een rechtsopvolger overdragen. Zij wordt beheerst door het recht van onze statutaire zetel, zonder u de bescherming van het dwingende recht van uw woonplaats te ontnemen.',
  ],
  ['Laatst bijgewerkt: juli 2018'],
];
