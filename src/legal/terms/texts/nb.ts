/*
 * Builds the Norwegian terms of service for Kestravel as one constant, an array with one inner
 * array per paragraph. A paragraph is either a single piece or a run of plain strings mixed with
 * results of center and strong and with values from links, to be read from left to right. The
 * helpers are called and the link values read once, when the module loads, so the text takes no
 * parameters and involves no later step. Array order is reading order: title, arbitration notice,
 * introduction, then seventeen numbered sections and the closing line that says when the text was
 * last updated.
 */
import { center, links, strong, type Wording } from '../../wording';

export const nb: Wording = [
  [center('TJENESTEVILKÅR FOR KESTRAVEL')],
  [
    strong(
      'MERK: PUNKT 10 FORPLIKTER DEG TIL Å LØSE TVISTER MED OSS VED INDIVIDUELL, BINDENDE VOLDGIFT. DET BEGRENSER HVA DU KAN KREVE FOR EN DOMSTOL OG HVOR LANG TID DU HAR TIL Å FREMSETTE ET KRAV, OG DET UTELUKKER GRUPPESØKSMÅL.',
    ),
  ],
  [
    'Denne avtalen er inngått mellom deg og Halvorn med tilknyttede selskaper (samlet "HVT", "vi" eller "oss"). Den omfatter Kestravel, butikken vår med apper for lagringsenheten din, med tilhørende programvare, nettsider og nettjenester ("Tjenestene").',
  ],
  [
    strong(
      'VED Å GODTA DENNE AVTALEN ELLER BRUKE TJENESTENE SAMTYKKER DU I Å VÆRE BUNDET AV DEN OG AV HVTS PERSONVERNERKLÆRING, SOM ER NEVNT I PUNKT 5. HVIS DU IKKE SAMTYKKER, MÅ DU IKKE BRUKE TJENESTENE.',
    ),
  ],
  [
    'Vi kan endre denne avtalen. Vi varsler deg om viktige endringer før de trer i kraft, og ved å bruke Tjenestene etter dette godtar du dem. Du må være minst 18 år, eller myndig der du bor, for å bruke Tjenestene.',
  ],
  [strong('1. BRUK AV TJENESTENE OG GRENSENE FOR BRUKEN')],
  [
    'Så lenge du overholder denne avtalen, gir vi deg en personlig, begrenset og ikke-eksklusiv lisens til å bruke Tjenestene med en av våre lagringsenheter som du eier eller er invitert til. Du kan ikke overdra lisensen.',
  ],
  [
    'Med Tjenestene kan du finne, installere og bruke apper for lagringsenheten din. Noen apper er laget av oss og noen av andre. En app kan ha egne vilkår, som gjelder i tillegg til disse.',
  ],
  [
    'Du kan ikke bruke Tjenestene til å bryte loven, krenke andres rettigheter, spre skadelig programvare eller ta deg inn i et system uten tillatelse. Du kan ikke forstyrre, kopiere, videreselge eller foreta omvendt utvikling av Tjenestene, unntatt i den grad loven uttrykkelig tillater det.',
  ],
  [strong('2. RETTIGHETER SOM VI OG VÅRE LISENSGIVERE BEHOLDER')],
  [
    'Tjenestene lisensieres, de selges ikke. Vi og våre lisensgivere beholder alle rettigheter til dem som denne avtalen ikke uttrykkelig gir deg. Dine egne filer forblir dine.',
  ],
  [strong('3. ENHETER FRA ANDRE PRODUSENTER')],
  [
    'Du kan trenge en telefon, datamaskin eller annen enhet fra en annen produsent for å bruke Tjenestene. Vi er ikke ansvarlige for slike enheter og lover ikke at Tjenestene fungerer med hver av dem.',
  ],
  [strong('4. OPPDATERINGER')],
  [
    'Vi kan oppdatere Tjenestene og appene på lagringsenheten din, også automatisk og uten varsel. En oppdatering kan legge til, endre eller fjerne funksjoner. Denne avtalen omfatter enhver oppdatering.',
  ],
  [strong('5. REGISTRERING, PERSONOPPLYSNINGER, BETALING OG SKATTER')],
  [
    'For å bruke Tjenestene trenger du en konto, og du må holde opplysningene i den korrekte. Vi samler inn data om kontoen din, enheten din og din bruk av Tjenestene som beskrevet i ',
    strong('HVTs personvernerklæring'),
    ', som du kan lese på ',
    links.privacyStatement,
    '. Når du aktiverer en app fra en annen produsent, deler vi dataene appen trenger, med denne produsenten, slik ',
    strong('HVTs personvernerklæring'),
    ' tillater. Hva produsenten gjør med dataene, reguleres av dennes egne retningslinjer og ikke av ',
    strong('HVTs personvernerklæring'),
    '.',
  ],
  [
    'Noen apper koster penger. Betalinger håndteres av en ekstern betalingsformidler etter dennes egne vilkår. Kjøp er endelige med mindre annet følger av loven eller tilbudet.',
  ],
  [
    'Du er ansvarlig for alle skatter og avgifter på kjøpene dine og din bruk av Tjenestene, unntatt skatt på vår inntekt.',
  ],
  [strong('6. PÅLOGGINGSOPPLYSNINGENE DINE')],
  [
    'Hold brukernavnet og passordet ditt hemmelig. Du er ansvarlig for det som gjøres med kontoen din. Si fra til oss straks hvis du tror at noen har brukt den uten din tillatelse.',
  ],
  [strong('7. ANDRES INNHOLD OG TJENESTER')],
  [
    'Tjenestene kan føre til andres innhold, apper og tjenester, som vi verken kontrollerer eller går god for. Vi besvarer varsler om krenkelser og kan stenge kontoene til dem som gjentatte ganger krenker rettigheter, slik det er fastsatt i ',
    strong('HVTs retningslinjer for opphavsrett'),
    ', som du kan lese på ',
    links.copyright,
  ],
  [
    'Vi bestemmer hvilke apper fra andre som tilbys, og kan når som helst begrense eller trekke tilbake enhver av dem. Vi lover ikke at en app forblir tilgjengelig.',
  ],
  [strong('8. INGEN GARANTI')],
  [
    'SÅ LANGT LOVEN TILLATER, LEVERES TJENESTENE "SOM DE ER" OG "SOM TILGJENGELIGE". VI GIR INGEN GARANTI, VERKEN UTTRYKKELIG ELLER UNDERFORSTÅTT, HERUNDER FOR SALGBARHET, EGNETHET FOR ET BESTEMT FORMÅL ELLER FRAVÆR AV KRENKELSER.',
  ],
  [
    'VI LOVER IKKE AT TJENESTENE ER UAVBRUTTE, SIKRE ELLER FEILFRIE. OPPBEVAR EN EGEN KOPI AV FILENE DINE. RETTIGHETER SOM LOVEN GIR DEG SOM FORBRUKER, BERØRES IKKE.',
  ],
  [strong('9. ANSVARSBEGRENSNING')],
  [
    'SÅ LANGT LOVEN TILLATER, ER VI OG VÅRE LISENSGIVERE IKKE ANSVARLIGE FOR INDIREKTE TAP, TILFELDIGE SKADER ELLER FØLGESKADER, ELLER FOR TAPTE DATA ELLER TAPT FORTJENESTE, SOM SKYLDES TJENESTENE.',
  ],
  [
    'VÅRT SAMLEDE ANSVAR ER BEGRENSET TIL DET DU HAR BETALT FOR TJENESTENE I DE TOLV MÅNEDENE FØR KRAVET, ELLER 25 AMERIKANSKE DOLLAR HVIS DET ER MER. INGENTING HER BEGRENSER ET ANSVAR SOM IKKE KAN BEGRENSES ETTER LOVEN.',
  ],
  [strong('10. TVISTER OG VOLDGIFT')],
  [
    strong('a. Tvister.'),
    ' En "Tvist" er ethvert krav eller enhver uenighet mellom deg og oss om Tjenestene eller denne avtalen, uansett rettslig grunnlag. ',
    strong('KRAV SOM GJELDER GYLDIGHETEN ELLER KRENKELSE AV IMMATERIELLE RETTIGHETER, ER IKKE TVISTER.'),
  ],
  [
    strong('b. Varsel om Tvist.'),
    ' Den som reiser en Tvist, må først skrive til den andre parten og oppgi navn, adresse, de faktiske forholdene og hva som kreves. Skriv til vår juridiske avdeling på adressen på enhetens emballasje. Begge parter skal deretter i 60 dager forsøke å løse saken i minnelighet.',
  ],
  [
    strong('c. Bindende voldgift.'),
    ' En Tvist som ikke løses på denne måten, avgjøres av en nøytral voldgiftsdommer. ',
    strong('DU OG VI GIR AVKALL PÅ RETTEN TIL Å FÅ EN TVIST AVGJORT AV EN DOMMER ELLER JURY.'),
    ' Voldgiftsdommen er endelig og kan fullbyrdes av enhver kompetent domstol.',
  ],
  [
    strong('d. Småkrav.'),
    ' Du kan i stedet bringe en Tvist inn for domstolen for småkrav der du bor, hvis den oppfyller domstolens vilkår.',
  ],
  [
    strong(
      'e. TIDSFRIST. SÅ LANGT LOVEN TILLATER, MÅ ET KRAV FREMSETTES INNEN ETT ÅR FRA DEN DAGEN DET FØRST KUNNE HA VÆRT FREMSATT. DERETTER ER DET FORELDET.',
    ),
  ],
  [
    strong(
      'f. INGEN GRUPPESØKSMÅL. ENHVER TVIST AVGJØRES INDIVIDUELT. VERKEN DU ELLER VI KAN REISE ELLER DELTA I ET GRUPPESØKSMÅL, ET REPRESENTATIVT SØKSMÅL ELLER EN TILSVARENDE VOLDGIFTSSAK.',
    ),
  ],
  [
    strong('g. Regler og saksbehandling.'),
    ' Voldgiften følger voldgiftsinstituttets forbrukerregler, som er publisert på ',
    links.arbitration,
    ' og gjelder så langt de er i samsvar med dette punktet.',
  ],
  [
    strong('h. Å innlede voldgift.'),
    ' Fyll ut begjæringen om voldgift som du finner på ',
    links.arbitration,
    '. Send ett eksemplar til oss og ett til det av instituttets kontorer som er oppgitt på ',
    links.arbitration,
    ' (sammen med registreringsgebyret).',
  ],
  [
    strong('i. Forhandlinger.'),
    ' Forhandlinger holdes per telefon eller video, eller ved oppmøte nær bostedet ditt hvis voldgiftsdommeren finner det nødvendig. Partene kan avtale at saken avgjøres bare på grunnlag av dokumentene.',
  ],
  [
    strong('j. Gebyrer.'),
    ' Vi betaler instituttets og voldgiftsdommerens honorarer og refunderer registreringsgebyret ditt, med mindre voldgiftsdommeren finner kravet ditt åpenbart grunnløst.',
  ],
  [
    strong('k. Voldgiftsdom over vårt siste tilbud.'),
    ' Hvis voldgiftsdommeren tilkjenner deg mer enn vårt siste skriftlige tilbud, betaler vi deg det tilkjente beløpet eller 1\u00a0000 amerikanske dollar, avhengig av hva som er høyest.',
  ],
  [
    strong('l. Advokatutgifter.'),
    ' I tilfellet i punkt 10.k betaler vi også dine rimelige advokatutgifter. Vi krever ikke at du betaler våre, med mindre voldgiftsdommeren finner kravet ditt åpenbart grunnløst.',
  ],
  [
    strong('m. Reservasjon.'),
    ' Du kan reservere deg mot dette punktet ved å skrive til oss innen 30 dager etter at du først godtok avtalen. Resten av avtalen gjelder da fortsatt.',
  ],
  [
    strong('n. Delvis ugyldighet.'),
    ' Hvis punkt 10.f ikke kan håndheves for en Tvist, avgjøres den Tvisten av en domstol. Hvis en annen del av dette punktet ikke kan håndheves, gjelder resten fortsatt.',
  ],
  [strong('11. OFFENTLIGE BRUKERE')],
  [
    'Tjenestene er kommersiell programvare, utviklet for private midler. Myndigheter i USA og i enhver annen stat får bare de rettighetene denne avtalen gir enhver bruker.',
  ],
  [strong('12. EKSPORTKONTROLL')],
  [
    'Du må følge eksport- og sanksjonslovene som gjelder for Tjenestene. Du kan ikke bruke dem i, eller gi dem videre til, et land eller en person når disse lovene forbyr det.',
  ],
  [strong('13. SKADESLØSHOLDELSE')],
  [
    'Så langt loven tillater, skal du holde oss skadesløse for andres krav, herunder rimelige sakskostnader, som oppstår fordi du har brutt denne avtalen eller loven under bruk av Tjenestene.',
  ],
  [strong('14. OPPHØR')],
  [
    'Du kan når som helst si opp denne avtalen ved å deaktivere appene dine og slutte å bruke Tjenestene. Vi kan sperre eller avslutte tilgangen din hvis du bryter avtalen, eller hvis vi legger ned Tjenestene.',
  ],
  ['Når avtalen opphører, opphører også lisensen din. Punkt 2, 5, 8 til 10, 13, 14 og 17 gjelder fortsatt.'],
  [strong('15. KOMPONENTER MED ÅPEN KILDEKODE')],
  [
    'Tjenestene inneholder programvare med åpen kildekode som har egne lisenser. Der en slik lisens gir deg flere rettigheter enn denne avtalen, går lisensen foran.',
  ],
  [strong('16. BRUKERSTØTTE OG TILBAKEMELDINGER')],
  [
    'Du finner hjelp til Tjenestene på ',
    links.support,
    '. Gjelder det en app fra en annen produsent, må du spørre den produsenten. Vi kan fritt og uten vederlag bruke ideer og tilbakemeldinger du sender oss.',
  ],
  [strong('17. GENERELLE BESTEMMELSER')],
  [
    'Dette er hele avtalen mellom deg og oss om Tjenestene. Hvis en del av den ikke kan håndheves, gjelder resten fortsatt. Vi gir ikke avkall på en rettighet ved å la være å bruke den. Du kan ikke overdra avtalen; vi kan overdra den til en etterfølger. Den er underlagt loven på stedet der vi har vårt registrerte forretningskontor, uten at du mister vernet etter ufravikelig lov der du bor.',
  ],
  ['Sist oppdatert: juli 2018'],
];
